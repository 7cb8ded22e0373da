namespace Korvane.Engine;

using System.Globalization;
using System.Numerics;

/// <summary>A shape made of contours: filled, or drawn along with a round pen. Curves become short lines at once.</summary>
public sealed class Outline
{
    private readonly List<List<Vector2>> _contours = [];
    private readonly float _tolerance;
    private Vector2 _start, _pen;
    private bool _closed;

    /// <param name="tolerance">How far a line may stray from the curve that it stands for.</param>
    public Outline(float tolerance = 0.0005f) => _tolerance = tolerance;

    public IReadOnlyList<IReadOnlyList<Vector2>> Contours => _contours;

    /// <summary>The width of the round pen that follows the contours; 0 fills them.</summary>
    public float Pen { get; init; }

    /// <summary>Whether a contour inside another one cuts a hole, whichever way it turns.</summary>
    public bool EvenOdd { get; init; }

    /// <summary>
    /// Reads the commands of an SVG path: M L H V C S Q T A Z, capital letters with places, small ones with steps.
    /// </summary>
    public static Outline Parse(string path, float pen = 0)
    {
        var outline = new Outline(0.01f) { Pen = pen, EvenOdd = true };
        new PathReader(path, outline).Read();
        return outline;
    }

    public void MoveTo(Vector2 point)
    {
        _contours.Add([point]);
        _start = _pen = point;
        _closed = false;
    }

    public void LineTo(Vector2 point)
    {
        if (_contours.Count == 0)
            throw new InvalidOperationException("A contour begins with a move.");
        if (_closed)
            MoveTo(_start);
        _contours[^1].Add(point);
        _pen = point;
    }

    public void QuadTo(Vector2 control, Vector2 end)
    {
        var start = _pen;
        var steps = Steps((start - 2 * control + end).Length() / 4);
        for (var i = 1; i <= steps; i++)
        {
            float t = (float)i / steps, u = 1 - t;
            LineTo(u * u * start + 2 * u * t * control + t * t * end);
        }
    }

    public void CubicTo(Vector2 control1, Vector2 control2, Vector2 end)
    {
        var start = _pen;
        var bend = MathF.Max((start - 2 * control1 + control2).Length(), (control1 - 2 * control2 + end).Length());
        var steps = Steps(bend * 0.75f);
        for (var i = 1; i <= steps; i++)
        {
            float t = (float)i / steps, u = 1 - t;
            LineTo(u * u * u * start + 3 * u * u * t * control1 + 3 * u * t * t * control2 + t * t * t * end);
        }
    }

    /// <summary>An arc of an upright ellipse.</summary>
    public void ArcTo(Vector2 radii, bool largeArc, bool sweep, Vector2 end)
    {
        var start = _pen;
        if (radii.X <= 0 || radii.Y <= 0 || start == end)
        {
            LineTo(end);
            return;
        }

        // On the unit circle the centre lies on the middle line between both points.
        Vector2 a = start / radii, b = end / radii;
        var half = (b - a).Length() / 2;
        if (half > 1)
        {
            radii *= half;
            a /= half;
            b /= half;
            half = 1;
        }

        var side = new Vector2(a.Y - b.Y, b.X - a.X) / (2 * half);
        var centre = (a + b) / 2 + side * MathF.Sqrt(1 - half * half) * (largeArc == sweep ? -1 : 1);
        var from = MathF.Atan2(a.Y - centre.Y, a.X - centre.X);
        var turn = MathF.Atan2(b.Y - centre.Y, b.X - centre.X) - from;
        if (sweep && turn < 0)
            turn += MathF.Tau;
        else if (!sweep && turn > 0)
            turn -= MathF.Tau;
        var steps = Math.Max(2, (int)MathF.Ceiling(MathF.Abs(turn) * MathF.Sqrt(MathF.Max(radii.X, radii.Y) / (8 * _tolerance))));
        for (var i = 1; i < steps; i++)
        {
            (var sin, var cos) = MathF.SinCos(from + turn * i / steps);
            LineTo((centre + new Vector2(cos, sin)) * radii);
        }

        LineTo(end);
    }

    /// <summary>Back to where the contour began.</summary>
    public void Close()
    {
        if (_contours.Count == 0)
            return;
        _contours[^1].Add(_start);
        _pen = _start;
        _closed = true;
    }

    /// <summary>Adds the contours of another outline, moved and stretched.</summary>
    internal void Add(Outline other, in Matrix3x2 placement)
    {
        foreach (var contour in other._contours)
        {
            var moved = new List<Vector2>(contour.Count);
            foreach (var point in contour)
                moved.Add(Vector2.Transform(point, placement));
            _contours.Add(moved);
        }
    }

    private int Steps(float bend) => Math.Clamp((int)MathF.Ceiling(MathF.Sqrt(bend / _tolerance)), 1, 64);

    private ref struct PathReader(ReadOnlySpan<char> text, Outline outline)
    {
        private readonly ReadOnlySpan<char> _text = text;
        private int _at;
        private Vector2 _lastControl;

        public void Read()
        {
            char command = ' ', previous = ' ';
            while (More())
            {
                if (char.IsAsciiLetter(_text[_at]))
                    command = _text[_at++];
                var from = char.IsAsciiLetterLower(command) ? outline._pen : Vector2.Zero;
                var pen = outline._pen;
                var kind = char.ToUpperInvariant(command);
                switch (kind)
                {
                    case 'M':
                        outline.MoveTo(from + Point());
                        command = command == 'm' ? 'l' : 'L';
                        break;
                    case 'L':
                        outline.LineTo(from + Point());
                        break;
                    case 'H':
                        outline.LineTo(new Vector2(from.X + Number(), pen.Y));
                        break;
                    case 'V':
                        outline.LineTo(new Vector2(pen.X, from.Y + Number()));
                        break;
                    case 'C':
                    case 'S':
                        var first = kind == 'C' ? from + Point() : previous is 'C' or 'S' ? 2 * pen - _lastControl : pen;
                        _lastControl = from + Point();
                        outline.CubicTo(first, _lastControl, from + Point());
                        break;
                    case 'Q':
                    case 'T':
                        _lastControl = kind == 'Q' ? from + Point() : previous is 'Q' or 'T' ? 2 * pen - _lastControl : pen;
                        outline.QuadTo(_lastControl, from + Point());
                        break;
                    case 'A':
                        var radii = Point();
                        Number();
                        outline.ArcTo(radii, Flag(), Flag(), from + Point());
                        break;
                    case 'Z':
                        outline.Close();
                        break;
                    default:
                        throw new FormatException($"'{command}' at {_at} is no path command.");
                }

                previous = kind;
            }
        }

        private bool More()
        {
            while (_at < _text.Length && (_text[_at] is ' ' or ',' || char.IsWhiteSpace(_text[_at])))
                _at++;
            return _at < _text.Length;
        }

        private Vector2 Point() => new(Number(), Number());

        private bool Flag() => More() && _text[_at++] == '1';

        private float Number()
        {
            if (!More())
                throw new FormatException("The path ends where a number should stand.");
            var start = _at;
            var point = false;
            while (_at < _text.Length && (char.IsAsciiDigit(_text[_at]) || (_text[_at] == '.' && !point) || (_text[_at] == '-' && _at == start)))
                point |= _text[_at++] == '.';
            return float.Parse(_text[start.._at], NumberStyles.Float, CultureInfo.InvariantCulture);
        }
    }
}
