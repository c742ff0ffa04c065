/*
 * Renders a model by sending parallel view rays through each pixel and averaging what they gather.
 * One tracer is built per picture and then only read, so rows can run on several threads, each
 * filling its own part of a shared grid. A pixel's random values start from its coordinates,
 * whichever thread does the row. Sharpening reads neighbouring pixels, so it waits until the whole
 * grid is filled.
 */
#include "core/tracer.hpp"

#include "core/lighting.hpp"
#include "core/noise.hpp"

#include <atomic>
#include <future>

namespace bm::baker {
namespace {

constexpr double groundLevel = 0.02;
constexpr int samplesPerRound = 8;
/// A pixel is done when the error of its mean is about one step of a byte.
constexpr double settledError = 0.007;
constexpr double sharpening = 0.35;

/// Light already multiplied by its cover.
struct Sample {
    Colour light;
    double cover = 0;
};

double topOf(const Model& model) {
    double top = 0.1;
    for (const Face& face : model.faces())
        for (const Vec3& corner : face.corners) top = std::max(top, corner.z);
    return top;
}

class Tracer {
public:
    // Members are initialised in the order of their declaration, and this relies on it: right_ and
    // view_ come before down_, and the scene before the lighting that takes it.
    Tracer(const Model& model, const Canvas& canvas)
        : model_(model), canvas_(canvas), scene_(model),
          view_(-polar(std::cos(radians(canvas.elevation)), 45, std::sin(radians(canvas.elevation)))),
          down_(cross(view_, right_)), lighting_(model, scene_, view_, topOf(model)) {
        // The cross product may point either way, so it is turned to point downwards. Seen from
        // straight above its z is about 0, and the sign comes from x and y, which grow down the
        // picture.
        if (down_.z > 0 || dot(down_, {1, 1, 0}) < -1e-9) down_ = -down_;
        // Rays start on a plane this far back. A corner at -12 along the view asks for 13, which
        // leaves it 1 in front of the start.
        for (const Face& face : model.faces())
            for (const Vec3& corner : face.corners) standOff_ = std::max(standOff_, 1 - dot(corner, view_));
    }

    /// The pixel's tone-mapped colour and its cover.
    Paint pixel(int x, int y, int samples) const {
        const Dice start{hash(x, y, 0), hash(x, y, 1), hash(x, y, 2), hash(x, y, 3)};
        Sample sum;
        double levels = 0, squares = 0;
        int taken = 0;
        while (taken < samples) {
            // Irrational steps spread any number of samples evenly.
            const auto stepped = [taken](double from, double step) { return fraction(from + taken * step); };
            const Sample sample = trace(x + stepped(0.5, 0.7548777), y + stepped(0.5, 0.5698403),
                                        {stepped(start.sunRadius, 0.4142136), stepped(start.sunAngle, 0.7320508),
                                         stepped(start.bounceRadius, 0.3027756), stepped(start.bounceAngle, 0.618034)});
            sum.light += sample.light;
            sum.cover += sample.cover;
            const double level = std::sqrt(dot(sample.light, {0.3, 0.5, 0.2})) + sample.cover;
            levels += level;
            squares += level * level;
            if (++taken % samplesPerRound != 0) continue;
            const double variance = squares / taken - levels * levels / (taken * taken);
            // A pixel still empty after a round of 8 stops there. Others need at least 16 samples,
            // and at 16 the variance must be below 0.000784, which is 0.007 squared times 16.
            if (sum.cover == 0 || (taken > samplesPerRound && variance < settledError * settledError * taken)) break;
        }
        return sum.cover > 0 ? Paint{toneMapped(sum.light * (1 / sum.cover)), sum.cover / taken} : Paint{{}, 0};
    }

private:
    Sample trace(double x, double y, const Dice& dice) const {
        // At zoom 1 a metre along x goes 1 / sqrt(2) metres sideways, which this scale makes 10
        // pixels.
        const double metresPerPixel = 1 / (10 * std::sqrt(2.0) * canvas_.zoom);
        Vec3 from =
            (right_ * (x - canvas_.originX) + down_ * (y - canvas_.originY)) * metresPerPixel - view_ * standOff_;
        Sample sample;
        while (sample.cover < 0.995) {
            const auto hit = scene_.look(from, view_);
            if (!hit || isCutOff(hit->point)) break;
            from += view_ * (hit->distance + 0.002);
            const bool isShown = !model_.shows || model_.shows(hit->point);
            if (!isShown && !model_.unshownHides) continue;
            if (!isShown) break;
            const Paint paint = lighting_.shade(*hit, dice);
            // Faces arrive front to back, so each gets only what is left: covers of 0.4 and 0.5
            // give shares of 0.4 and 0.3, together 0.7.
            const double share = paint.cover * (1 - sample.cover);
            sample.light += paint.colour * share;
            sample.cover += share;
            if (hit->face->material.pattern == Pattern::ShadowCatcher) break;
        }
        return sample;
    }

    bool isCutOff(Vec3 point) const {
        if (!model_.cutsGround || point.z >= groundLevel) return false;
        // Points at or below the ground are slid along the view to z = 0, so the cut follows the
        // tile's outline as it appears in the picture.
        const Vec3 onGround = point - view_ * (point.z / view_.z);
        return std::min(onGround.x, onGround.y) < -tileBleed ||
               std::max(onGround.x, onGround.y) > model_.extent() + tileBleed;
    }

    const Model& model_;
    const Canvas& canvas_;
    Scene scene_;
    Vec3 right_ = unit({1, -1, 0}), view_, down_;
    Lighting lighting_;
    double standOff_ = 1;
};

Image sharpened(const std::vector<Paint>& paints, int width, int height) {
    constexpr int neighbours[][2] = {{0, 0}, {-1, 0}, {1, 0}, {0, -1}, {0, 1}};
    Image image(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            const Paint& own = paints[y * width + x];
            if (own.cover <= 0) continue;
            Sample around;
            for (const auto [right, down] : neighbours) {
                const Paint& other =
                    paints[std::clamp(y + down, 0, height - 1) * width + std::clamp(x + right, 0, width - 1)];
                around.light += other.colour * other.cover;
                around.cover += other.cover;
            }
            // The negative weight pushes a colour away from the mean around it: 0.6 against 0.5
            // becomes 0.635. The pixel itself is one of the five, so the cover divided by is above
            // zero.
            const Colour colour = mix(own.colour, around.light * (1 / around.cover), -sharpening);
            image.at(x, y) = Pixel::of(colour.x, colour.y, colour.z, own.cover);
        }
    }
    return image;
}

} // namespace

Image render(const Model& model, const Canvas& canvas, const Quality& quality) {
    const Tracer tracer(model, canvas);
    std::vector<Paint> paints(canvas.width * canvas.height);
    inParallel(canvas.height, quality, [&](int y, const Quality&) {
        for (int x = 0; x < canvas.width; ++x) paints[y * canvas.width + x] = tracer.pixel(x, y, quality.samples);
    });
    return sharpened(paints, canvas.width, canvas.height);
}

int heightBound(const Model& model) {
    double above = 0;
    for (const Face& face : model.faces())
        for (const Vec3& corner : face.corners)
            if (corner.z > groundLevel)
                above = std::max(above, corner.z * pixelsPerMetreUp - 5 * (corner.x + corner.y));
    return model.tiles() * tilePixelsHigh + std::ceil(above) + 4;
}

void inParallel(int count, const Quality& quality, const std::function<void(int, const Quality&)>& work) {
    const int workers = std::max(1, std::min(quality.threads, count));
    // Threads left over are handed down: 16 threads for 3 jobs make 3 workers with 5 each. A count
    // of 0 still gives one worker, so this never divides by zero.
    const Quality each{quality.samples, quality.threads / workers};
    std::atomic<int> next = 0;
    const auto drain = [&] {
        for (int i = next++; i < count; i = next++) work(i, each);
    };
    std::vector<std::future<void>> others;
    for (int i = 1; i < workers; ++i) others.push_back(std::async(std::launch::async, drain));
    drain();
    for (auto& other : others) other.get();
}

} // namespace bm::baker
