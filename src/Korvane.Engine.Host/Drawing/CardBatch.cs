namespace Korvane.Engine.Host;

using System.Numerics;
using System.Runtime.CompilerServices;

/// <summary>Flat rectangles in the world that change every frame: pictures and particles.</summary>
internal sealed class CardBatch
{
    private readonly VertexArray _vertices = new(Unsafe.SizeOf<Corner>(), [3, 2, -4]);
    private Corner[] _corners = new Corner[600];

    public int Count { get; private set; }

    /// <summary>From where the shader counts.</summary>
    public Vector3 Origin { get; set; }

    public void Add(PictureView view, Camera camera)
    {
        Vector3 right, up;
        if (view.FacesCamera)
        {
            var scale = view.Transform.WorldScale;
            right = camera.Transform.Right * scale.X;
            up = camera.Transform.Up * scale.Y;
        }
        else
        {
            var m = view.Transform.LocalToWorld;
            right = new Vector3(m.M11, m.M12, m.M13);
            up = new Vector3(m.M21, m.M22, m.M23);
        }

        var picture = view.Picture!;
        var source = Textures.Within(picture, view.Source);
        // What a camera drew stands on its head.
        if (picture.Drawn)
            source = new Vector4(source.X, 1 - source.Y, source.Z, 1 - source.W);
        var color = view.Material == null ? view.Color : view.Color * view.Material.Color;
        // Lifted straight towards the eye it looks the same, but passes what is lower.
        Vector3 place = view.Transform.Position, eye = camera.Transform.Position;
        var lift = view.ShowsOver > 0 ? Math.Clamp(view.ShowsOver / MathF.Max(eye.Y - place.Y, 0.1f), 0, 0.5f) : 0;
        var half = view.Size * (1 - lift) / 2;
        Add(Vector3.Lerp(place, eye, lift), right * half.X, up * half.Y, source, color.Packed);
    }

    public void Add(ParticleEffect effect, Camera camera)
    {
        Vector3 right = camera.Transform.Right / 2, up = camera.Transform.Up / 2;
        foreach (ref readonly var particle in effect.Live)
        {
            var place = effect.Local ? effect.Transform.ToWorld(particle.Position) : particle.Position;
            var color = effect.ColorOf(particle, Vector3.Distance(place, camera.Transform.Position));
            var size = effect.SizeOf(particle);
            if (color.A > 0)
                Add(place, right * size, up * size, new Vector4(0, 0, 1, 1), color.Packed);
        }
    }

    public void Draw()
    {
        _vertices.Set<Corner>(_corners.AsSpan(0, Count), often: true);
        _vertices.Draw();
        Count = 0;
    }

    private void Add(Vector3 middle, Vector3 right, Vector3 up, Vector4 source, uint color)
    {
        if (Count + 6 > _corners.Length)
            Array.Resize(ref _corners, _corners.Length * 2);
        middle -= Origin;
        var lowerLeft = new Corner(middle - right - up, new Vector2(source.X, source.W), color);
        var upperRight = new Corner(middle + right + up, new Vector2(source.Z, source.Y), color);
        _corners[Count++] = lowerLeft;
        _corners[Count++] = new Corner(middle - right + up, new Vector2(source.X, source.Y), color);
        _corners[Count++] = upperRight;
        _corners[Count++] = lowerLeft;
        _corners[Count++] = upperRight;
        _corners[Count++] = new Corner(middle + right - up, new Vector2(source.Z, source.W), color);
    }

    private readonly record struct Corner(Vector3 Place, Vector2 Source, uint Color);
}
