using System.Numerics;
using Raylib_cs;

namespace Korvane.Engine.Host;

/// <summary>Holds the bones of all figures in sight: a row for each figure, three texels for each bone.</summary>
internal sealed unsafe class FigureTexture
{
    private const int Columns = FigureView.MostBones * 3, Rows = 256;
    private readonly Vector4[] _texels = new Vector4[Columns * Rows];
    private readonly Dictionary<FigureView, int> _rows = new(ReferenceEqualityComparer.Instance);

    public uint Texture { get; } = Rlgl.LoadTexture(null, Columns, Rows, PixelFormat.UncompressedR32G32B32A32, 1);

    /// <summary>Below 0 for a figure that is out of sight, or one too many.</summary>
    public int RowOf(FigureView figure) => _rows.GetValueOrDefault(figure, -1);

    public void Fill(DrawingService drawing)
    {
        _rows.Clear();
        for (int i = 0; i < drawing.Cameras.Count; i++)
        {
            Add(drawing.Cameras[i].Sight.Solid);
            Add(drawing.Cameras[i].Sight.SeeThrough);
            Add(drawing.Cameras[i].Sight.Shadows);
        }

        if (_rows.Count == 0)
            return;
        fixed (Vector4* texels = _texels)
            Rlgl.UpdateTexture(Texture, 0, 0, Columns, _rows.Count, PixelFormat.UncompressedR32G32B32A32, texels);
    }

    private void Add(IReadOnlyList<Sight.Entry> seen)
    {
        for (int i = 0; i < seen.Count; i++)
        {
            if (seen[i].Drawable is not FigureView { Mesh: { } mesh } figure || _rows.Count == Rows || !_rows.TryAdd(figure, _rows.Count))
                continue;
            int at = (_rows.Count - 1) * Columns;
            int bones = Math.Min(Math.Min(figure.Bones.Length, mesh.BindPoses.Length), FigureView.MostBones);
            for (int bone = 0; bone < bones; bone++)
            {
                Matrix4x4 m = figure.BoneToWorld(bone);
                _texels[at++] = new Vector4(m.M11, m.M21, m.M31, m.M41);
                _texels[at++] = new Vector4(m.M12, m.M22, m.M32, m.M42);
                _texels[at++] = new Vector4(m.M13, m.M23, m.M33, m.M43);
            }
        }
    }
}
