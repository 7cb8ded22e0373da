using System.Diagnostics;
using System.Numerics;
using Ashmere.Content;
using Korvane.Engine;
using Raylib_cs;
using BareMesh = Raylib_cs.Mesh;
using Drawable = Korvane.Engine.Drawable;

namespace Benchmarks.Drawing;

/// <summary>
/// The picture of the developers' scene Horde as Raylib alone draws it: the same triangles, poses and shadows, bent on the
/// processor as Raylib's own models are. Only the drawing counts, not what moves the figures.
/// Compare it with <c>./play --scene Horde --measure 6</c>.
/// </summary>
internal static class BareRaylib
{
    private const int Frames = 300;

    public static void Run()
    {
        var world = new World();
        new HordeScene().Open(world);
        world.Frame(0.02f);
        LightPalette light = world.Use<WorldLight>().Palette;

        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.InitWindow(720, 1280, "Bare");
        var eye = new Camera3D(new(0.05f, 1.62f, 0.3f), new(0, 1.5f, -10), Vector3.UnitY, 62, CameraProjection.Perspective);
        Raylib_cs.Material plain = Raylib.LoadMaterialDefault(), shadow = Raylib.LoadMaterialDefault();
        Raylib.SetMaterialTexture(ref shadow, MaterialMapIndex.Albedo, Raylib.LoadTextureFromImage(Raylib.GenImageColor(1, 1, Raylib_cs.Color.Black)));
        Matrix4x4 flat = Flatten(light.ToSun);
        List<Piece> pieces = [.. world.ActiveScene.Roots.SelectMany(root => root.GetAllBelow<Drawable>()).Select(d => new Piece(d, light)).Where(p => p.Corners > 0)];

        var times = new double[Frames];
        for (int i = 0; i < Frames; i++)
        {
            world.Frame(1 / 60f);
            long start = Stopwatch.GetTimestamp();
            Raylib.BeginDrawing();
            Raylib.ClearBackground(new Raylib_cs.Color(24, 38, 44));
            Raylib.BeginMode3D(eye);
            foreach (Piece piece in pieces)
            {
                piece.Bend();
                Raylib.DrawMesh(piece.Mesh, plain, Matrix4x4.Identity);
                if (piece.CastsShadow)
                    Raylib.DrawMesh(piece.Mesh, shadow, flat);
            }

            Raylib.EndMode3D();
            Raylib.EndDrawing();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        Array.Sort(times);
        Console.WriteLine($"{Frames} frames in bare Raylib: median {times[Frames / 2]:0.0} ms, 99 % below {times[Frames * 99 / 100]:0.0} ms; "
            + $"{pieces.Count} meshes, {pieces.Sum(p => p.Corners * (p.CastsShadow ? 2 : 1)) / 3} triangles");
        Raylib.CloseWindow();
    }

    /// <summary>Along the sun's rays onto the ground. Raylib wants its matrices turned over, and looks along -z.</summary>
    private static Matrix4x4 Flatten(Vector3 toSun) => new(
        1, -toSun.X / toSun.Y, 0, 0,
        0, 0, 0, 0.02f,
        0, toSun.Z / toSun.Y, 1, 0,
        0, 0, 0, 1);

    private sealed class Piece
    {
        private readonly FigureView? _figure;
        private readonly MeshVertex[] _vertices = [];
        private readonly Vector3[] _places = [];
        private readonly Matrix4x4[] _moved = new Matrix4x4[FigureView.MostBones];

        public Piece(Drawable drawable, LightPalette light)
        {
            _figure = drawable as FigureView;
            if ((_figure?.Mesh ?? (drawable as MeshView)?.Mesh) is not { Vertices.Length: > 0 } mesh)
                return;
            _vertices = mesh.Vertices;
            _places = new Vector3[_vertices.Length];
            CastsShadow = drawable.CastsShadow && drawable.GroundOrder == 0;
            Matrix4x4 toWorld = drawable.Transform.LocalToWorld;
            Mesh = new BareMesh(_vertices.Length, _vertices.Length / 3);
            Mesh.AllocVertices();
            Mesh.AllocColors();
            for (int i = 0; i < _vertices.Length; i++)
            {
                _places[i] = Turned(Vector3.Transform(_vertices[i].Position, toWorld));
                Mesh.ColorsAs<Raylib_cs.Color>()[i] = Lit(_vertices[i], Vector3.Normalize(Vector3.TransformNormal(_vertices[i].Normal, toWorld)), light);
            }

            _places.CopyTo(Mesh.VerticesAs<Vector3>());
            Raylib.UploadMesh(ref Mesh, dynamic: _figure != null);
        }

        public BareMesh Mesh;

        public int Corners => _vertices.Length;
        public bool CastsShadow { get; }

        public void Bend()
        {
            if (_figure == null)
                return;
            for (int i = 0; i < _figure.Bones.Length; i++)
                _moved[i] = _figure.BoneToWorld(i);
            for (int i = 0; i < _vertices.Length; i++)
            {
                ref readonly MeshVertex vertex = ref _vertices[i];
                Vector3 place = Vector3.Transform(vertex.Position, _moved[vertex.Bone]);
                if (vertex.SecondWeight > 0)
                    place = Vector3.Lerp(place, Vector3.Transform(vertex.Position, _moved[vertex.SecondBone]), vertex.SecondWeight / 255f);
                _places[i] = Turned(place);
            }

            Raylib.UpdateMeshBuffer<Vector3>(Mesh, 0, _places, 0);
        }

        private static Vector3 Turned(Vector3 place) => place with { Z = -place.Z };

        private static Raylib_cs.Color Lit(MeshVertex vertex, Vector3 normal, LightPalette light)
        {
            float sun = MathF.Max(Vector3.Dot(normal, Vector3.Normalize(light.ToSun)), 0), up = MathF.Abs(normal.Y);
            Korvane.Engine.Color edge = normal.Y > 0 ? light.AmbientUp : light.AmbientDown, side = light.AmbientSide;
            return new Raylib_cs.Color(
                Part(0, side.R + (edge.R - side.R) * up + light.Sun.R * sun),
                Part(8, side.G + (edge.G - side.G) * up + light.Sun.G * sun),
                Part(16, side.B + (edge.B - side.B) * up + light.Sun.B * sun));

            int Part(int shift, float strength) => (int)MathF.Min((vertex.Color >> shift & 255) * strength, 255);
        }
    }
}
