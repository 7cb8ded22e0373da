namespace Benchmarks.Drawing;

using System.Diagnostics;
using System.Numerics;
using Ashmere.Content;
using Korvane.Engine;
using Raylib_cs;
using BareMaterial = Raylib_cs.Material;
using BareMesh = Raylib_cs.Mesh;
using Color = Raylib_cs.Color;
using Drawable = Korvane.Engine.Drawable;

/// <summary>
/// The picture of the developers' scene Horde as Raylib alone draws it: the same triangles, poses, colours, light, air and
/// shadows, with <c>DrawMesh</c> and one shader. Compare it with <c>./play --scene Horde --measure 6</c>.
/// </summary>
internal static unsafe class BareRaylib
{
    private const int Width = 720, Height = 1280, Frames = 300, WarmUp = 30;

    /// <summary>The engine's triangles run clockwise as seen from outside, Raylib's the other way.</summary>
    private const int HideCounterClockwise = 0, HideClockwise = 1;

    /// <summary>The engine looks along z, Raylib along -z.</summary>
    private static readonly Matrix4x4 s_turned = Matrix4x4.CreateScale(1, 1, -1);

    private static readonly Dictionary<Korvane.Engine.Mesh, BareMesh> s_meshes = [];

    /// <summary>The engine moves the figures, as in the game; the window and all drawing are Raylib's.</summary>
    /// <param name="picture">Where to save what was drawn, or null.</param>
    public static void Run(string? picture)
    {
        var world = new World();
        world.Use<Korvane.Engine.Screen>().Size = new Vector2(Width, Height);
        new HordeScene().Open(world);
        var camera = world.Use<DrawingService>().Cameras[0];
        var light = world.Use<WorldLight>();

        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.InitWindow(Width, Height, "Bare");
        Rlgl.SetClipPlanes(camera.Near, camera.Far);
        var eye = Turn(camera.Transform.Position);
        var view = new Camera3D(eye, eye + Turn(camera.Transform.Forward), Vector3.UnitY, camera.FieldOfView, CameraProjection.Perspective);
        BareMaterial plain = Raylib.LoadMaterialDefault(), shadow = Raylib.LoadMaterialDefault();
        plain.Shader = shadow.Shader = LoadShader(light);
        // A shadow has one colour, that of the darkened road.
        shadow.Maps[(int)MaterialMapIndex.Albedo].Color = new Color(42, 58, 77, 0);
        var flat = s_turned * Flatten(light.Palette.ToSun);

        var whole = new double[Frames];
        var drawing = new double[Frames];
        TimeSpan work = default;
        for (var i = -WarmUp; i < Frames; i++)
        {
            if (i == 0)
                work = Environment.CpuUsage.TotalTime;
            var start = Stopwatch.GetTimestamp();
            world.Frame(1 / 60f);
            var moved = Stopwatch.GetTimestamp();
            Raylib.BeginDrawing();
            DrawSky(light, view);
            Raylib.BeginMode3D(view);
            Rlgl.SetCullFace(HideCounterClockwise);
            foreach (var entry in camera.Sight.Solid)
                Draw(entry.Drawable, plain, s_turned);
            foreach (var entry in camera.Sight.Shadows)
                Draw(entry.Drawable, shadow, flat);
            for (var j = camera.Sight.Ground.Count - 1; j >= 0; j--)
                Draw(camera.Sight.Ground[j].Drawable, plain, s_turned * Lower((camera.Sight.Ground.Count - j) * 0.01f));
            Raylib.EndMode3D();
            Rlgl.SetCullFace(HideClockwise);
            if (i == 0 && picture != null)
                Save(picture);
            Raylib.EndDrawing();
            if (i >= 0)
                (whole[i], drawing[i]) = (Stopwatch.GetElapsedTime(start).TotalMilliseconds, Stopwatch.GetElapsedTime(moved).TotalMilliseconds);
        }

        work = Environment.CpuUsage.TotalTime - work;

        Array.Sort(whole);
        Array.Sort(drawing);
        Console.WriteLine($"{Frames} frames in bare Raylib: median {whole[Frames / 2]:0.0} ms, {drawing[Frames / 2]:0.0} of them for drawing.");
        Console.WriteLine($"Processor time, all cores together: {work.TotalMilliseconds / Frames:0.0} ms a frame.");
        Raylib.CloseWindow();
    }

    private static void Draw(Drawable drawable, BareMaterial material, Matrix4x4 place)
    {
        var figure = drawable as FigureView;
        var shadow = material.Maps[(int)MaterialMapIndex.Albedo].Color.A == 0;
        if ((figure == null ? (drawable as MeshView)?.Mesh : shadow ? figure.FarMesh ?? figure.Mesh : figure.Mesh) is not { } mesh)
            return;
        if (!s_meshes.TryGetValue(mesh, out var bare))
            s_meshes[mesh] = bare = Upload(mesh, drawable);
        for (var i = 0; i < bare.BoneCount; i++)
            bare.BoneMatrices[i] = Matrix4x4.Transpose(figure?.BoneToWorld(i) ?? drawable.Transform.LocalToWorld);
        Raylib.DrawMesh(bare, material, place);
    }

    private static BareMesh Upload(Korvane.Engine.Mesh mesh, Drawable drawable)
    {
        var vertices = mesh.Vertices;
        var bare = new BareMesh(vertices.Length, vertices.Length / 3) { BoneCount = Math.Max(mesh.BindPoses.Length, 1) };
        bare.AllocVertices();
        bare.AllocNormals();
        bare.AllocColors();
        bare.BoneIds = Raylib.New<byte>((uint)vertices.Length * 4);
        bare.BoneWeights = Raylib.New<float>((uint)vertices.Length * 4);
        bare.BoneMatrices = Raylib.New<Matrix4x4>((uint)bare.BoneCount);
        for (var i = 0; i < vertices.Length; i++)
        {
            var vertex = vertices[i];
            bare.VerticesAs<Vector3>()[i] = vertex.Position;
            bare.NormalsAs<Vector3>()[i] = vertex.Normal;
            var tint = vertex.Tint switch { 1 => drawable.Tint1, 2 => drawable.Tint2, 3 => drawable.Tint3, _ => Korvane.Engine.Color.White };
            tint *= drawable.Color * (drawable.Material?.Color ?? Korvane.Engine.Color.White);
            bare.ColorsAs<Color>()[i] = new Color(
                (byte)((vertex.Color & 255) * tint.R), (byte)((vertex.Color >> 8 & 255) * tint.G), (byte)((vertex.Color >> 16 & 255) * tint.B), (byte)(vertex.Color >> 24));
            (bare.BoneIds[i * 4], bare.BoneIds[i * 4 + 1]) = (vertex.Bone, vertex.SecondBone);
            bare.BoneWeights[i * 4 + 1] = vertex.SecondWeight / 255f;
        }

        Raylib.UploadMesh(ref bare, dynamic: false);
        return bare;
    }

    private static void DrawSky(WorldLight light, Camera3D view)
    {
        var sky = light.Palette;
        var low = Height * 2 / 5;
        Raylib.ClearBackground(Bare(sky.Fog));
        Raylib.DrawRectangleGradientV(0, 0, Width, low / 2, Bare(sky.SkyTop), Bare(sky.SkyUpper));
        Raylib.DrawRectangleGradientV(0, low / 2, Width, low - low / 2, Bare(sky.SkyUpper), Bare(sky.Fog));
        var toDisc = Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(new Vector3(-light.DiscPlace.Y, light.DiscPlace.X, 0)));
        var middle = Raylib.GetWorldToScreen(view.Position + Turn(toDisc), view);
        var radius = MathF.Tan(light.DiscRadius * MathF.PI / 180) * Height / 2 / MathF.Tan(view.FovY * MathF.PI / 360);
        Raylib.DrawCircleV(middle, radius * 2.1f, Raylib.Fade(Bare(sky.Disc), 0.07f));
        Raylib.DrawCircleV(middle, radius * 1.5f, Raylib.Fade(Bare(sky.Disc), 0.1f));
        Raylib.DrawCircleV(middle, radius, Bare(sky.Disc));
    }

    private static void Save(string file)
    {
        Rlgl.DrawRenderBatchActive();
        var image = Raylib.LoadImageFromScreen();
        Raylib.ExportImage(image, file);
        Raylib.UnloadImage(image);
    }

    private static Shader LoadShader(WorldLight light)
    {
        var shader = Raylib.LoadShaderFromMemory(
            """
            #version 330
            in vec3 vertexPosition;
            in vec3 vertexNormal;
            in vec4 vertexColor;
            in vec4 vertexBoneIds;
            in vec4 vertexBoneWeights;
            uniform mat4 mvp;
            uniform mat4 boneMatrices[40];
            uniform vec3 toSun, sun, ambientUp, ambientSide, ambientDown;
            out vec3 color;
            void main()
            {
                mat4 bone = boneMatrices[int(vertexBoneIds.x)];
                if (vertexBoneWeights.y > 0.0)
                    bone = bone * (1.0 - vertexBoneWeights.y) + boneMatrices[int(vertexBoneIds.y)] * vertexBoneWeights.y;
                vec3 n = normalize(mat3(bone) * vertexNormal);
                vec3 light = mix(ambientSide, n.y > 0.0 ? ambientUp : ambientDown, abs(n.y)) + sun * max(dot(n, toSun), 0.0);
                color = vertexColor.rgb * mix(light, vec3(1), 1.0 - vertexColor.a);
                gl_Position = mvp * bone * vec4(vertexPosition, 1);
            }
            """,
            """
            #version 330
            in vec3 color;
            uniform vec4 colDiffuse;
            uniform vec3 fog, air;
            out vec4 pixel;
            void main()
            {
                float haze = clamp((1.0 / gl_FragCoord.w - fog.x) * fog.y, 0.0, 1.0) * fog.z;
                pixel = vec4(mix(mix(colDiffuse.rgb, color, colDiffuse.a), air, haze), 1);
            }
            """);
        var palette = light.Palette;
        Set("toSun", Vector3.Normalize(palette.ToSun));
        Set("sun", Rgb(palette.Sun));
        Set("ambientUp", Rgb(palette.AmbientUp) * light.AmbientScale);
        Set("ambientSide", Rgb(palette.AmbientSide) * light.AmbientScale);
        Set("ambientDown", Rgb(palette.AmbientDown) * light.AmbientScale);
        Set("fog", new Vector3(light.FogStart, 1 / (light.FogEnd - light.FogStart), light.FogMost));
        Set("air", Rgb(palette.Fog));
        return shader;

        void Set(string name, Vector3 value) => Raylib.SetShaderValue(shader, Raylib.GetShaderLocation(shader, name), value, ShaderUniformDataType.Vec3);
    }

    /// <summary>Along the sun's rays onto the ground.</summary>
    private static Matrix4x4 Flatten(Vector3 toSun) => new(
        1, -toSun.X / toSun.Y, 0, 0,
        0, 0, 0, 0,
        0, -toSun.Z / toSun.Y, 1, 0,
        0, 0, 0, 1);

    private static Matrix4x4 Lower(float metres) => Matrix4x4.Transpose(Matrix4x4.CreateTranslation(0, -metres, 0));
    private static Vector3 Turn(Vector3 place) => place with { Z = -place.Z };
    private static Vector3 Rgb(Korvane.Engine.Color color) => new(color.R, color.G, color.B);
    private static Color Bare(Korvane.Engine.Color color) => new(color.R, color.G, color.B);
}
