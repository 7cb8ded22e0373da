using System.Numerics;
using System.Runtime.CompilerServices;
using Raylib_cs;

namespace Korvane.Engine.Host;

/// <summary>Draws the elements of canvases in runs of one kind.</summary>
internal sealed class UiRenderer
{
    private readonly VertexArray _vertices = new(Unsafe.SizeOf<Instance>(), [4, 4, 4, 4, 4, 4, -4, -4, -4, -4], instanced: true);
    private readonly List<Run> _runs = [];
    private readonly ShaderProgram[] _programs = new ShaderProgram[(int)Brush.Count * 2];
    private readonly Textures _textures;
    private Instance[] _instances = new Instance[1024];
    private int _count;

    public UiRenderer(Textures textures)
    {
        _textures = textures;
        for (Brush brush = 0; brush < Brush.Count; brush++)
        {
            string option = $"#define {brush.ToString().ToUpperInvariant()}\n";
            _programs[(int)brush] = new ShaderProgram($"UI {brush}", UiShaders.Vertex, UiShaders.Fragment, option);
            _programs[(int)brush + (int)Brush.Count] = new ShaderProgram($"UI {brush}, special", UiShaders.Vertex, UiShaders.Fragment, option + "#define SPECIAL\n");
        }
    }

    private enum Brush
    {
        Box,
        Round,
        Soft,
        Picture,
        Glyph,
        Count,
    }

    public void Add(UiDrawList list)
    {
        ReadOnlySpan<UiElement> elements = list.Elements;
        for (int i = 0; i < elements.Length; i++)
        {
            ref readonly UiElement element = ref elements[i];
            if (element.Kind != UiElementKind.Glyph || element.Border <= 0)
            {
                Add(in element, outline: false);
                continue;
            }

            // The outline of a letter must not cover the letter before it.
            int end = i;
            while (end < elements.Length && elements[end].Kind == UiElementKind.Glyph && elements[end].Border > 0)
                end++;
            for (int j = i; j < end; j++)
                Add(in elements[j], outline: true);
            for (int j = i; j < end; j++)
                Add(in elements[j], outline: false);
            i = end - 1;
        }
    }

    /// <summary>Draws what was added since the last call.</summary>
    public void Flush(Vector2 pixels)
    {
        if (_count == 0)
            return;
        _vertices.Set<Instance>(_instances.AsSpan(0, _count), often: true);
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactorsSeparate(Blending.Opacity, Blending.Rest, Blending.One, Blending.Rest, Blending.Sum, Blending.Sum);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
        for (int i = 0; i < _runs.Count; i++)
        {
            Run run = _runs[i];
            int end = i + 1 < _runs.Count ? _runs[i + 1].First : _count;
            ShaderProgram program = _programs[run.Program];
            program.Use();
            program.Set("pixels", pixels);
            if (run.Picture != null)
                program.Set("picture", 0, _textures.Of(run.Picture, shrinks: run.Program % (int)Brush.Count != (int)Brush.Glyph));
            _vertices.DrawRectangles(run.First, end - run.First);
        }

        _count = 0;
        _runs.Clear();
    }

    private void Add(in UiElement element, bool outline)
    {
        if (element.Clip.X >= element.Clip.Z || element.Clip.Y >= element.Clip.W)
            return;
        Brush brush = element.Kind switch
        {
            UiElementKind.Glyph => Brush.Glyph,
            UiElementKind.Picture => Brush.Picture,
            _ when element.Softness > 0 => Brush.Soft,
            _ when element.Radii == Vector4.Zero && element.Border <= 0 => Brush.Box,
            _ => Brush.Round,
        };
        if (element.Picture == null && brush is Brush.Picture or Brush.Glyph)
            return;

        // Mirrored and upright elements are clipped by moving their corners, all others pixel by pixel.
        bool turned = MathF.Abs(element.AxisX.Y) > 1e-4f || MathF.Abs(element.AxisY.X) > 1e-4f || element.AxisX.X == 0 || element.AxisY.Y == 0;
        bool special = turned || element.Sweep > 0 || element.Grey > 0;
        int program = (int)brush + (special ? (int)Brush.Count : 0);
        if (_runs.Count == 0 || _runs[^1].Program != program || _runs[^1].Picture != element.Picture)
            _runs.Add(new Run(program, element.Picture, _count));

        if (_count == _instances.Length)
            Array.Resize(ref _instances, _count * 2);
        ref Instance instance = ref _instances[_count++];
        float scale = element.AxisY.Length();
        instance.Origin = element.Origin;
        instance.AxisX = element.AxisX;
        instance.AxisY = element.AxisY;
        instance.Size = element.Size;
        instance.Radii = element.Radii;
        instance.Source = element.Source;
        instance.Clip = element.Clip;
        instance.Top = element.Top.Packed;
        instance.Bottom = element.Bottom.Packed;
        instance.Line = element.BorderColor.Packed;
        uint sweep = (uint)(element.Sweep * 65535);
        instance.Extra = (sweep >> 8) | ((sweep & 255) << 8) | ((uint)(element.Grey * 255) << 16);
        // One pixel more on each side, so that the edge can fade.
        instance.Edge = new Vector4(element.Border, element.Softness, element.Softness + 1 / scale, scale);
        if (element.Border <= 0)
            instance.Line = 0;
        if (element.Picture is { Drawn: true })
            (instance.Source.Y, instance.Source.W) = (1 - instance.Source.Y, 1 - instance.Source.W);
        if (brush == Brush.Glyph)
            FitGlyph(ref instance, element.Picture!, scale, outline ? element.Border * scale : 0);
        if (outline)
            instance.Top = instance.Bottom = element.BorderColor.WithAlpha(element.BorderColor.A * element.Top.A).Packed;
    }

    /// <summary>Cuts the glyph's rectangle down to what its edge and its outline can reach.</summary>
    private static void FitGlyph(ref Instance instance, Picture picture, float scale, float outline)
    {
        float texels = (instance.Source.W - instance.Source.Y) * picture.Height;
        float pixelsPerTexel = instance.Size.Y * scale / texels;
        instance.Edge = new Vector4(outline, 0, 0, 2 * DistanceField.Reach * pixelsPerTexel);
        float spare = DistanceField.Reach - (outline + 1) / pixelsPerTexel;
        if (spare < 1)
            return;
        Vector2 cut = new Vector2(spare) / new Vector2(picture.Width, picture.Height);
        Vector2 share = cut / new Vector2(instance.Source.Z - instance.Source.X, instance.Source.W - instance.Source.Y);
        Vector2 units = instance.Size * share;
        instance.Source += new Vector4(cut, -cut.X, -cut.Y);
        instance.Origin += instance.AxisX * units.X + instance.AxisY * units.Y;
        instance.Size -= 2 * units;
    }

    private readonly record struct Run(int Program, Picture? Picture, int First);

    private struct Instance
    {
        public Vector2 Origin, AxisX, AxisY, Size;
        public Vector4 Radii, Source, Clip, Edge;
        public uint Top, Bottom, Line, Extra;
    }
}
