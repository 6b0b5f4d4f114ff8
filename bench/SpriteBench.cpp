// What a frame full of sprites costs beside the drawing that no engine can avoid.

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <array>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <vector>

#include "Bench.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Scene.h"
#include "engine/kernel/Time.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Painter.h"
#include "engine/picture/Picture.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/window/Window.h"

using namespace engine;

namespace {

// Draws 2,000 moving sprites through the engine and, for comparison, such quads with one bare GL
// call; a second pair sets a camera's pass over 10,000 sprites out of sight against a plain loop
// over positions. Stage writes sheets and a scene to a temporary folder, opens the window and runs
// a first frame, so it comes first in each benchmark that creates objects or calls GL. PlaceOf,
// PictureOf and MakeSheet serve both sides, which keeps the pictures alike.
const Limit frameLimit("MovingSprites", 1.5, "BareDrawCall");
const Limit unseenLimit("UnseenSprites", 20, "BarePlaces");

// Neighbouring sprites use different sheets. One call per sprite would make 2,000 and one per
// sheet still 20, so staying within 10 takes several sheets in one call.
constexpr int spriteCount = 2000, sheetCount = 20, mostDrawCalls = 10;
constexpr int columns = 3, rows = 4, side = 32;  // of a sheet's pictures

// Where a sprite stands in a frame, within the 17 x 13 units that are seen.
Vector2 PlaceOf(int sprite, int64_t frame) {
    // Sprite 1 in frame 0 stands at 37 / 32 - 8 = -6.84 and 61 / 32 - 6 = -4.09. Each frame adds
    // 1/32 across and 2/32 up, until the remainder wraps and it begins again at the other edge.
    return {static_cast<float>((sprite * 37 + frame) % 512) / side - 8,
            static_cast<float>((sprite * 61 + frame * 2) % 384) / side - 6};
}
int PictureOf(int sprite, int64_t frame) {
    // The picture changes every 8 frames: sprite 5 in frame 80 shows (10 + 5) % 12 = 3.
    return static_cast<int>(frame / 8 + sprite) % (columns * rows);
}

// Twelve figures on nothing.
Bitmap MakeSheet(int number) {
    Bitmap sheet(columns * side, rows * side);
    // Each cell of 32 x 32 pixels gets a disc with a radius of about 14 around its middle.
    for (int y = 0; y < sheet.height; ++y)
        for (int x = 0; x < sheet.width; ++x)
            if (int right = x % side - 16, up = y % side - 16; right * right + up * up < 200)
                sheet.SetColor(x, y, {static_cast<float>(number) / sheetCount, 0.5f, 0.5f, 1});
    return sheet;
}

// The three fields have to be set before the first frame, since FrameStep uses them unchecked.
// Place and picture are then set anew in every frame.
class BenchWalker : public Component {
    ENGINE_CLASS(BenchWalker, Component)

public:
    int number = 0;
    SpriteRenderer* renderer = nullptr;
    std::array<Ref<Sprite>, columns * rows> sprites;

protected:
    void FrameStep() override {
        int64_t frame = Time::FrameCount();
        Owner()->SetPosition(Vector3(PlaceOf(number, frame)));
        renderer->sprite = sprites[static_cast<size_t>(PictureOf(number, frame))];
    }
};
ENGINE_FIELDS(BenchWalker)

// A game in a window of the map's size, with an empty scene and the sheets in its content folder.
struct Stage {
    Stage() : game(MakeOptions()) {
        // Drawing in software takes a thread here. With more, the machine's other work decides.
        setenv("LP_NUM_THREADS", "0", 0);
        // Opened only after setenv, since the driver reads the variable when it starts.
        game.window->Open();
        game.RunFrame();
    }
    static Options MakeOptions() {
        Options options = BenchOptions();
        std::filesystem::path content = std::filesystem::temp_directory_path() / "sprite-bench";
        std::filesystem::create_directories(content / "scenes");
        // The temporary stream closes at the end of the statement, so the file is complete before
        // the game reads it.
        std::ofstream(content / "scenes/Stage.json") << "[]";
        for (int i = 0; i < sheetCount; ++i) {
            std::string file = content / (std::to_string(i) + ".png"), problem;
            WritePng(file, MakeSheet(i), problem);
            // These numbers have to agree with the constants columns and rows.
            std::ofstream(file + ".json") << R"({"columns": 3, "rows": 4})";
        }
        options.content = content;
        options.scene = "Stage";
        options.windowWidth = 17 * side;
        options.windowHeight = 13 * side;
        return options;
    }
    Game game;
};

void MovingSprites(benchmark::State& state) {
    Stage stage;
    SceneObject::Create("Camera")->AddComponent<Camera>();
    for (int i = 0; i < spriteCount; ++i) {
        auto* walker = SceneObject::Create("Walker")->AddComponent<BenchWalker>();
        walker->number = i;
        walker->renderer = walker->Owner()->AddComponent<SpriteRenderer>();
        std::string sheet = std::to_string(i % sheetCount) + ".png#";
        for (size_t part = 0; part < walker->sprites.size(); ++part)
            walker->sprites[part] = Asset::Load<Sprite>(sheet + std::to_string(part));
    }
    int drawCalls = 0;
    for (auto _ : state) {
        int before = stage.game.painter->DrawCalls();
        stage.game.RunFrame();
        stage.game.picture->Draw();
        // Waits until GL is done, or the time would cover little more than handing over the
        // commands.
        glFinish();
        // The count runs on from frame to frame, so one frame's calls are a difference. The last
        // frame's is the one judged below.
        drawCalls = stage.game.painter->DrawCalls() - before;
    }
    state.counters["draw calls"] = drawCalls;
    if (drawCalls > mostDrawCalls) state.SkipWithError("too many draw calls");
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(MovingSprites)->UseRealTime()->Repetitions(5);

// --- A large map has far more sprites than are seen.

constexpr int unseenCount = 10'000;

void UnseenSprites(benchmark::State& state) {
    Stage stage;
    auto* camera = SceneObject::Create("Camera")->AddComponent<Camera>();
    auto* sprite = Asset::Load<Sprite>("0.png#0");
    for (int i = 0; i < unseenCount; ++i) {
        auto* object = SceneObject::Create("Sprite");
        object->SetPosition({100 + static_cast<float>(i), 0, 0});
        object->AddComponent<SpriteRenderer>()->sprite = sprite;
    }
    for (auto _ : state) camera->Draw();
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(UnseenSprites)->Repetitions(5);

// What can't be avoided: looking at where each of them stands.
void BarePlaces(benchmark::State& state) {
    std::vector<std::unique_ptr<Placement>> places;
    for (int i = 0; i < unseenCount; ++i) {
        places.push_back(std::make_unique<Placement>());
        places.back()->position.x = 100 + static_cast<float>(i);
    }
    int seen = 0;
    for (auto _ : state) {
        // The bounds 9 and 7 are half of what is seen, 8.5 and 6.5, plus half a sprite. Every x is
        // at least 100, so seen stays 0 and y isn't even looked at.
        for (const auto& place : places)
            seen += std::abs(place->position.x) < 9 && std::abs(place->position.y) < 7;
        benchmark::DoNotOptimize(seen);
    }
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(BarePlaces)->Repetitions(5);

// --- The same quads, prepared once, from one texture in one call.

struct BareVertex {
    float x, y, u, v;
};

std::vector<BareVertex> MakeQuads() {
    std::vector<BareVertex> vertices;
    for (int i = 0; i < spriteCount; ++i) {
        // PlaceOf gives the middle of a quad one unit wide, so its lower left corner lies half a
        // unit back.
        Vector2 place = PlaceOf(i, 0) - Vector2{0.5f, 0.5f};
        // The sheets lie side by side in a texture of 60 columns and 4 rows. Sprite 25 has sheet 5
        // and picture 1, so it takes column 5 * 3 + 1 = 16 in row 0.
        int part = PictureOf(i, 0), column = i % sheetCount * columns + part % columns;
        // Two triangles, with corners counted from the lower left against the clock; in all 12,000
        // vertices. Dividing by 8.5 and 6.5 takes the 17 x 13 units to GL's range of -1 to 1.
        for (int corner : {0, 1, 2, 0, 2, 3}) {
            float right = corner == 1 || corner == 2, up = corner >= 2;
            vertices.push_back({(place.x + right) / 8.5f, (place.y + up) / 6.5f,
                                (static_cast<float>(column) + right) / (sheetCount * columns),
                                (static_cast<float>(part / columns) + up) / rows});
        }
    }
    return vertices;
}

void UseProgram() {
    auto compile = [](GLenum kind, const char* source) {
        GLuint shader = glCreateShader(kind);
        glShaderSource(shader, 1, &source, nullptr);
        glCompileShader(shader);
        return shader;
    };
    GLuint program = glCreateProgram();
    glAttachShader(program, compile(GL_VERTEX_SHADER, R"(#version 300 es
        layout(location = 0) in vec4 corner;
        out vec2 at;
        void main() { at = corner.zw; gl_Position = vec4(corner.xy, 0, 1); })"));
    glAttachShader(program, compile(GL_FRAGMENT_SHADER, R"(#version 300 es
        precision highp float;
        uniform sampler2D picture;
        in vec2 at;
        out vec4 color;
        void main() { color = texture(picture, at); })"));
    glLinkProgram(program);
    // The sampler keeps its default, unit 0, so that is where the texture has to be bound.
    glUseProgram(program);
}

void UseTexture() {
    GLuint texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, sheetCount * columns * side, rows * side);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
    // Sheet i begins at pixel i * 96, which is what the columns in MakeQuads count on.
    for (int i = 0; i < sheetCount; ++i)
        glTexSubImage2D(GL_TEXTURE_2D, 0, i * columns * side, 0, columns * side, rows * side,
                        GL_RGBA, GL_UNSIGNED_BYTE, MakeSheet(i).bytes.data());
}

void BareDrawCall(benchmark::State& state) {
    Stage stage;
    std::vector<BareVertex> vertices = MakeQuads();
    UseProgram();
    UseTexture();
    GLuint buffer = 0;
    glGenBuffers(1, &buffer);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size() * sizeof(BareVertex)),
                 vertices.data(), GL_STATIC_DRAW);
    glEnableVertexAttribArray(0);
    // Place and texture position go in as one vec4, which the vertex shader splits again.
    glVertexAttribPointer(0, 4, GL_FLOAT, GL_FALSE, sizeof(BareVertex), nullptr);
    glEnable(GL_BLEND);
    // Colours are taken as already multiplied by alpha: full pixels cover what is beneath, and
    // empty ones leave it.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    for (auto _ : state) {
        glClear(GL_COLOR_BUFFER_BIT);
        glDrawArrays(GL_TRIANGLES, 0, static_cast<GLsizei>(vertices.size()));
        glFinish();
    }
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(BareDrawCall)->UseRealTime()->Repetitions(5);

}  // namespace
