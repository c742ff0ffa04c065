#include "engine/audio/source.hpp"

#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <optional>
#include <utility>

namespace bm {
namespace {

class ClipSource final : public Source {
public:
    explicit ClipSource(std::shared_ptr<const Clip> clip) : clip_(std::move(clip)) {}

    std::size_t read(std::span<StereoSample> samples) override {
        const std::size_t count = std::min(samples.size(), clip_->length - position_);
        if (!clip_->samples.empty()) std::copy_n(clip_->samples.data() + position_, count, samples.data());
        position_ += count;
        return count;
    }
    void rewind() override { position_ = 0; }
    std::size_t length() const override { return clip_->length; }

private:
    std::shared_ptr<const Clip> clip_;
    std::size_t position_ = 0;
};

class FileSource final : public Source {
public:
    FileSource(SNDFILE* file, const SF_INFO& info)
        : file_(file, sf_close), info_(info), step_(static_cast<double>(info.samplerate) / sampleRate),
          block_(blockLength * info.channels) {}

    /// Another rate is met by drawing a straight line between the file's samples.
    std::size_t read(std::span<StereoSample> samples) override {
        for (std::size_t count = 0; count < samples.size(); ++count) {
            for (; phase_ > 1; phase_ -= 1) {
                const std::optional<StereoSample> next = decodeSample();
                if (!next) return count;
                before_ = after_;
                after_ = *next;
            }
            const auto share = static_cast<float>(phase_);
            samples[count] = {std::lerp(before_.left, after_.left, share),
                              std::lerp(before_.right, after_.right, share)};
            phase_ += step_;
        }
        return samples.size();
    }

    void rewind() override {
        sf_seek(file_.get(), 0, SEEK_SET);
        used_ = decoded_ = 0;
    }

    std::size_t length() const override { return static_cast<std::size_t>(static_cast<double>(info_.frames) / step_); }

private:
    static constexpr sf_count_t blockLength = 2048;

    std::optional<StereoSample> decodeSample() {
        if (used_ >= decoded_) {
            decoded_ = sf_readf_float(file_.get(), block_.data(), blockLength);
            used_ = 0;
            if (decoded_ <= 0) return std::nullopt;
        }
        const float* channels = &block_[used_++ * info_.channels];
        return StereoSample{channels[0], channels[info_.channels > 1 ? 1 : 0]};
    }

    std::unique_ptr<SNDFILE, decltype(&sf_close)> file_;
    SF_INFO info_;
    double step_;
    std::vector<float> block_;
    sf_count_t decoded_ = 0;
    sf_count_t used_ = 0;
    StereoSample before_;
    StereoSample after_;
    double phase_ = 2; ///< 0 at `before_` and 1 at `after_`; it starts on the first sample, still to be decoded
};

} // namespace

std::unique_ptr<Source> openSoundFile(const std::string& path) {
    SF_INFO info{};
    SNDFILE* file = sf_open(path.c_str(), SFM_READ, &info);
    return file ? std::make_unique<FileSource>(file, info) : nullptr;
}

std::unique_ptr<Source> openClip(std::shared_ptr<const Clip> clip) {
    return std::make_unique<ClipSource>(std::move(clip));
}

} // namespace bm
