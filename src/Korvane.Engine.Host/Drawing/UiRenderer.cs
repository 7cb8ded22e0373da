namespace Korvane.Engine.Host;

using System.Numerics;
using System.Runtime.CompilerServices;
using Raylib_cs;

/// <summary>
/// Draws the elements of canvases in runs of one kind. What overlaps keeps its order; all else joins an earlier run if it
/// can, since changing from one kind to the next takes longer than drawing a card.
/// </summary>
internal sealed class UiRenderer
{
    /// <summary>How many runs back an element may go.</summary>
    private const int FarthestRun = 64;

    private readonly VertexArray _vertices = new(Unsafe.SizeOf<Instance>(), [4, 4, 4, 4, 4, 4, -4, -4, -4, -4], instanced: true);
    private readonly List<Run> _runs = [];
    private readonly ShaderProgram[] _programs = new ShaderProgram[(int)Brush.Count * 2];
    private readonly Textures _textures;
    private Instance[] _instances = new Instance[1024], _sorted = new Instance[1024];

    // Of each instance: the pixels that it reaches, and the instance before it in the same run.
    private Vector4[] _boxes = new Vector4[1024];
    private int[] _previous = new int[1024];
    private int _count;

    public UiRenderer(Textures textures)
    {
        _textures = textures;
        for (Brush brush = 0; brush < Brush.Count; brush++)
        {
            var option = brush == Brush.Photo ? "#define BOX\n#define PICTURE\n" : $"#define {brush.ToString().ToUpperInvariant()}\n";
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

        /// <summary>A picture with square corners.</summary>
        Photo,
        Glyph,
        Count,
    }

    public void Add(UiDrawList list)
    {
        var elements = list.Elements;
        for (var i = 0; i < elements.Length; i++)
        {
            ref readonly var element = ref elements[i];
            if (element.Kind != UiElementKind.Glyph || element.Border <= 0)
            {
                Add(in element, outline: false);
                continue;
            }

            // The outline of a letter must not cover the letter before it.
            var end = i;
            while (end < elements.Length && elements[end].Kind == UiElementKind.Glyph && elements[end].Border > 0)
                end++;
            for (var j = i; j < end; j++)
                Add(in elements[j], outline: true);
            for (var j = i; j < end; j++)
                Add(in elements[j], outline: false);
            i = end - 1;
        }
    }

    /// <summary>Draws what was added since the last call.</summary>
    public void Flush(Vector2 pixels)
    {
        if (_count == 0)
            return;
        SortByRun();
        _vertices.Set<Instance>(_sorted.AsSpan(0, _count), often: true);
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactorsSeparate(Blending.Opacity, Blending.Rest, Blending.One, Blending.Rest, Blending.Sum, Blending.Sum);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
        var first = 0;
        foreach (var run in _runs)
        {
            var program = _programs[run.Program];
            program.Use();
            program.Set("pixels", pixels);
            if (run.Picture != null)
                program.Set("picture", 0, _textures.Of(run.Picture, shrinks: run.Program % (int)Brush.Count != (int)Brush.Glyph));
            _vertices.DrawRectangles(first, run.Count);
            first += run.Count;
        }

        _count = 0;
        _runs.Clear();
    }

    private void Add(in UiElement element, bool outline)
    {
        if (element.Clip.X >= element.Clip.Z || element.Clip.Y >= element.Clip.W)
            return;
        var brush = element.Kind switch
        {
            UiElementKind.Glyph => Brush.Glyph,
            UiElementKind.Picture => element.Radii == Vector4.Zero && element.Border <= 0 ? Brush.Photo : Brush.Picture,
            _ when element.Softness > 0 => Brush.Soft,
            _ when element.Radii == Vector4.Zero && element.Border <= 0 => Brush.Box,
            _ => Brush.Round,
        };
        if (element.Picture == null && brush is Brush.Picture or Brush.Photo or Brush.Glyph)
            return;

        // Mirrored and upright elements are clipped by moving their corners, all others pixel by pixel.
        var turned = MathF.Abs(element.AxisX.Y) > 1e-4f || MathF.Abs(element.AxisY.X) > 1e-4f || element.AxisX.X == 0 || element.AxisY.Y == 0;
        var special = turned || element.Sweep > 0 || element.Grey > 0;
        if (element.Covered.Z > element.Covered.X && element.Covered.W > element.Covered.Y && !turned)
        {
            AddAround(element);
            return;
        }

        if (brush == Brush.Round && !special && element.Border <= 0 && AddMiddle(element))
            return;

        var program = (int)brush + (special ? (int)Brush.Count : 0);
        var scale = element.AxisY.Length();
        if (_count == _instances.Length)
        {
            Array.Resize(ref _instances, _count * 2);
            Array.Resize(ref _sorted, _count * 2);
            Array.Resize(ref _boxes, _count * 2);
            Array.Resize(ref _previous, _count * 2);
        }

        Join(program, element.Picture, BoxOf(in element, (element.Softness + (outline ? element.Border : 0)) * scale + 1));
        ref var instance = ref _instances[_count++];
        instance.Origin = element.Origin;
        instance.AxisX = element.AxisX;
        instance.AxisY = element.AxisY;
        instance.Size = element.Size;
        instance.Radii = element.Radii;
        instance.Source = element.Picture == null ? element.Source : Textures.Within(element.Picture, element.Source);
        instance.Clip = element.Clip;
        instance.Top = element.Top.Packed;
        instance.Bottom = element.Bottom.Packed;
        instance.Line = element.BorderColor.Packed;
        var sweep = (uint)(element.Sweep * 65535);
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

    /// <summary>Between its round corners a large shape is as simple as a box. False when it isn't worth the trouble.</summary>
    private bool AddMiddle(UiElement element)
    {
        const float worth = 48;
        float scale = element.AxisY.Y, low = MathF.Max(element.Radii.Z, element.Radii.W), high = element.Size.Y - MathF.Max(element.Radii.X, element.Radii.Y);
        if ((high - low) * scale < worth || element.Size.X * scale < worth)
            return false;
        Vector4 clip = element.Clip, radii = element.Radii;
        // On whole pixels, so that neither part fades there.
        float from = Math.Clamp(MathF.Ceiling(element.Origin.Y + low * scale), clip.Y, clip.W), to = Math.Clamp(MathF.Floor(element.Origin.Y + high * scale), from, clip.W);
        if (to - from < worth)
            return false;
        (element.Radii, element.Clip) = (Vector4.Zero, clip with { Y = from, W = to });
        Add(in element, outline: false);
        element.Radii = radii;
        element.Clip = clip with { W = from };
        Add(in element, outline: false);
        element.Clip = clip with { Y = to };
        Add(in element, outline: false);
        return true;
    }

    /// <summary>Leaves out what is covered: the strips below, above and beside it remain.</summary>
    private void AddAround(UiElement element)
    {
        var a = element.Origin + new Vector2(element.Covered.X * element.AxisX.X, element.Covered.Y * element.AxisY.Y);
        var b = element.Origin + new Vector2(element.Covered.Z * element.AxisX.X, element.Covered.W * element.AxisY.Y);
        var clip = element.Clip;
        Vector2 low = Vector2.Clamp(Vector2.Min(a, b), new(clip.X, clip.Y), new(clip.Z, clip.W)), high = Vector2.Clamp(Vector2.Max(a, b), low, new(clip.Z, clip.W));
        element.Covered = Vector4.Zero;
        foreach (var strip in (ReadOnlySpan<Vector4>)
            [clip with { W = low.Y }, clip with { Y = high.Y }, new(clip.X, low.Y, low.X, high.Y), new(high.X, low.Y, clip.Z, high.Y)])
        {
            element.Clip = strip;
            Add(in element, outline: false);
        }
    }

    /// <summary>Cuts the glyph's rectangle down to what its edge and its outline can reach.</summary>
    private static void FitGlyph(ref Instance instance, Picture picture, float scale, float outline)
    {
        var texels = (instance.Source.W - instance.Source.Y) * picture.Height;
        var pixelsPerTexel = instance.Size.Y * scale / texels;
        instance.Edge = new Vector4(outline, 0, 0, 2 * DistanceField.Reach * pixelsPerTexel);
        var spare = DistanceField.Reach - (outline + 1) / pixelsPerTexel;
        if (spare < 1)
            return;
        var cut = new Vector2(spare) / new Vector2(picture.Width, picture.Height);
        var share = cut / new Vector2(instance.Source.Z - instance.Source.X, instance.Source.W - instance.Source.Y);
        var units = instance.Size * share;
        instance.Source += new Vector4(cut, -cut.X, -cut.Y);
        instance.Origin += instance.AxisX * units.X + instance.AxisY * units.Y;
        instance.Size -= 2 * units;
    }

    private static Vector4 BoxOf(in UiElement element, float margin)
    {
        var half = (Vector2.Abs(element.AxisX) * element.Size.X + Vector2.Abs(element.AxisY) * element.Size.Y) / 2 + new Vector2(margin);
        var middle = element.Origin + (element.AxisX * element.Size.X + element.AxisY * element.Size.Y) / 2;
        Vector2 low = Vector2.Max(middle - half, new(element.Clip.X, element.Clip.Y)), high = Vector2.Min(middle + half, new(element.Clip.Z, element.Clip.W));
        return new Vector4(low.X, low.Y, high.X, high.Y);
    }

    private static bool Overlap(Vector4 a, Vector4 b) => a.Z > b.X && a.W > b.Y && a.X < b.Z && a.Y < b.W;

    /// <summary>Gives the next instance to the last run of its kind that nothing under it was drawn after, or to a new one.</summary>
    private void Join(int program, Picture? picture, Vector4 box)
    {
        _boxes[_count] = box;
        for (var i = _runs.Count - 1; i >= Math.Max(0, _runs.Count - FarthestRun); i--)
        {
            var run = _runs[i];
            if (run.Program == program && run.Picture == picture)
            {
                _previous[_count] = run.Last;
                Vector4 reach = new(MathF.Min(run.Reach.X, box.X), MathF.Min(run.Reach.Y, box.Y), MathF.Max(run.Reach.Z, box.Z), MathF.Max(run.Reach.W, box.W));
                _runs[i] = run with { Last = _count, Count = run.Count + 1, Reach = reach };
                return;
            }

            if (Overlap(run.Reach, box) && Covers(run, box))
                break;
        }

        _previous[_count] = -1;
        _runs.Add(new Run(program, picture, _count, 1, box));
    }

    private bool Covers(Run run, Vector4 box)
    {
        for (var at = run.Last; at >= 0; at = _previous[at])
        {
            if (Overlap(_boxes[at], box))
                return true;
        }

        return false;
    }

    private void SortByRun()
    {
        var end = 0;
        foreach (var run in _runs)
        {
            end += run.Count;
            var to = end;
            for (var at = run.Last; at >= 0; at = _previous[at])
                _sorted[--to] = _instances[at];
        }
    }

    private readonly record struct Run(int Program, Picture? Picture, int Last, int Count, Vector4 Reach);

    private struct Instance
    {
        public Vector2 Origin, AxisX, AxisY, Size;
        public Vector4 Radii, Source, Clip, Edge;
        public uint Top, Bottom, Line, Extra;
    }
}
