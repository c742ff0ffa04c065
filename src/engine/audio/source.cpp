#include "engine/audio/source.hpp"

#include <sndfile.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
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

/// A file in memory, as libsndfile reads it.
struct MemoryFile {
    std::string bytes;
    sf_count_t position = 0;

    sf_count_t size() const { return static_cast<sf_count_t>(bytes.size()); }

    sf_count_t seek(sf_count_t offset, int whence) {
        const sf_count_t from = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? position : size();
        return position = std::clamp<sf_count_t>(from + offset, 0, size());
    }

    sf_count_t read(void* target, sf_count_t count) {
        count = std::min(count, size() - position);
        std::copy_n(bytes.data() + position, count, static_cast<char*>(target));
        position += count;
        return count;
    }
};

SF_VIRTUAL_IO memoryFileCalls{
    .get_filelen = [](void* file) { return static_cast<MemoryFile*>(file)->size(); },
    .seek = [](sf_count_t offset, int whence,
               void* file) { return static_cast<MemoryFile*>(file)->seek(offset, whence); },
    .read = [](void* target, sf_count_t count,
               void* file) { return static_cast<MemoryFile*>(file)->read(target, count); },
    .write = nullptr,
    .tell = [](void* file) { return static_cast<MemoryFile*>(file)->position; },
};

class FileSource final : public Source {
public:
    explicit FileSource(std::string bytes)
        : memory_{std::move(bytes)}, file_(sf_open_virtual(&memoryFileCalls, SFM_READ, &info_, &memory_), sf_close),
          step_(static_cast<double>(info_.samplerate) / sampleRate), block_(blockLength * info_.channels) {}

    bool isOpen() const { return file_ != nullptr; }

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

    MemoryFile memory_;
    SF_INFO info_{};
    std::unique_ptr<SNDFILE, decltype(&sf_close)> file_;
    double step_;
    std::vector<float> block_;
    sf_count_t decoded_ = 0;
    sf_count_t used_ = 0;
    StereoSample before_;
    StereoSample after_;
    double phase_ = 2; ///< 0 at `before_` and 1 at `after_`; it starts on the first sample, still to be decoded
};

class LateSource final : public Source {
public:
    explicit LateSource(Opening opening) : opening_(std::move(opening)) {}

    bool isReady() const override { return isDone(opening_); }
    std::size_t read(std::span<StereoSample> samples) override { return opening_.get()->read(samples); }
    void rewind() override { opening_.get()->rewind(); }
    std::size_t length() const override { return opening_.get()->length(); }

private:
    Opening opening_;
};

} // namespace

std::unique_ptr<Source> openSoundFile(std::string bytes) {
    auto source = std::make_unique<FileSource>(std::move(bytes));
    return source->isOpen() ? std::move(source) : nullptr;
}

std::unique_ptr<Source> openClip(std::shared_ptr<const Clip> clip) {
    return std::make_unique<ClipSource>(std::move(clip));
}

bool isDone(const Opening& opening) {
    return opening.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

std::unique_ptr<Source> openLater(Opening opening) {
    return std::make_unique<LateSource>(std::move(opening));
}

} // namespace bm
