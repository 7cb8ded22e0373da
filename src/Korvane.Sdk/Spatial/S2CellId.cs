namespace Korvane.Sdk.Spatial;

using System.Globalization;
using System.Numerics;
using Korvane.Sdk.Math;

/// <summary>
/// A cell of the S2 scheme: the earth on the six faces of a cube, each face divided into four again and again, down to
/// level 30. The id counts the cells of all levels along one curve, so that neighbours on earth mostly have near ids.
/// </summary>
public readonly record struct S2CellId(ulong Id)
{
    public const int MaxLevel = 30;

    private const int PositionBits = 2 * MaxLevel + 1;

    // Each cell's four children lie on the curve in one of four orders. A row gives the child's column and row in
    // two bits for its position in that order, a second table turns the order for the child's own children.
    private static readonly byte[][] s_positionToIJ = [[0, 1, 3, 2], [0, 2, 3, 1], [3, 2, 0, 1], [3, 1, 0, 2]];
    private static readonly byte[] s_positionToTurn = [1, 0, 0, 3];

    /// <summary>-1 for an id that is no cell's.</summary>
    public int Level => IsValid ? MaxLevel - BitOperations.TrailingZeroCount(Id) / 2 : -1;

    public bool IsValid => Face < 6 && (BitOperations.TrailingZeroCount(Id) & 1) == 0 && Id != 0;

    private int Face => (int)(Id >> PositionBits);

    /// <summary>The cell of that level that holds a place.</summary>
    public static S2CellId FromDegrees(double latitude, double longitude, int level = MaxLevel)
    {
        var (phi, theta) = (latitude * (double.Pi / 180), longitude * (double.Pi / 180));
        var radius = PortableMath.Cos(phi);
        var (face, u, v) = ToFace(
            radius * PortableMath.Cos(theta), radius * PortableMath.Sin(theta), PortableMath.Sin(phi));
        return FromFaceIJ(face, ToIndex(FromProjected(u), level), ToIndex(FromProjected(v), level), level);
    }

    /// <summary>No valid cell for a text that is no token.</summary>
    public static S2CellId FromToken(string? token) =>
        token is { Length: > 0 and <= 16 }
        && ulong.TryParse(token.PadRight(16, '0'), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var id)
            ? new S2CellId(id) : default;

    /// <summary>The short text form: hexadecimal digits without the zeros at the end.</summary>
    public string ToToken() => Id == 0 ? "X" : Id.ToString("x16", CultureInfo.InvariantCulture).TrimEnd('0');

    /// <summary>The cell of that level, at most its own, that holds this one.</summary>
    public S2CellId Parent(int level)
    {
        var lowestBit = 1UL << (2 * (MaxLevel - level));
        return new S2CellId((Id & ~(lowestBit - 1) & ~lowestBit) | lowestBit);
    }

    /// <summary>The cells of a deeper level that fill this one.</summary>
    public IEnumerable<S2CellId> GetChildren(int level)
    {
        var (own, lowest) = (Id & (~Id + 1), 1UL << (2 * (MaxLevel - level)));
        for (var id = Id - own + lowest; id < Id + own; id += 2 * lowest)
            yield return new S2CellId(id);
    }

    public Point GetCenter() => GetPoint(0.5, 0.5);

    /// <summary>The four corners, anticlockwise.</summary>
    public Point[] GetCorners() => [GetPoint(0, 0), GetPoint(1, 0), GetPoint(1, 1), GetPoint(0, 1)];

    /// <summary>The area in steradians, for cells of level 2 and deeper within a few thousandths.</summary>
    public double GetApproximateArea()
    {
        if (Level < 2)
            return 4 * double.Pi / 6 / (1 << (2 * Level));

        var (a, b, c, d) = (GetDirection(0, 0), GetDirection(1, 0), GetDirection(1, 1), GetDirection(0, 1));
        var (px, py, pz) = (c.X - a.X, c.Y - a.Y, c.Z - a.Z);
        var (qx, qy, qz) = (d.X - b.X, d.Y - b.Y, d.Z - b.Z);
        var (x, y, z) = (py * qz - pz * qy, pz * qx - px * qz, px * qy - py * qx);
        var flat = 0.5 * double.Sqrt(x * x + y * y + z * z);

        // The flat quadrangle's area, bent like a cap of the sphere of the same size.
        return flat * 2 / (1 + double.Sqrt(1 - double.Min(flat / double.Pi, 1)));
    }

    /// <summary>
    /// The cells of the same level that share an edge or a corner: eight, of which one may come twice at the corners
    /// of the cube.
    /// </summary>
    public List<S2CellId> GetAllNeighbors()
    {
        var (i, j) = GetIJ();
        var (face, level) = (Face, Level);
        return
        [
            At(-1, -1), At(1, -1), At(0, -1), At(0, 1), At(-1, 0), At(1, 0), At(-1, 1), At(1, 1),
        ];

        S2CellId At(int di, int dj) => FromFaceIJAround(face, i + di, j + dj, level);
    }

    public override string ToString() => ToToken();

    private static S2CellId FromFaceIJ(int face, int i, int j, int level)
    {
        var position = 0UL;
        var turn = face & 1;
        for (var bit = level - 1; bit >= 0; bit--)
        {
            var ij = (byte)((((i >> bit) & 1) << 1) | ((j >> bit) & 1));
            var step = Array.IndexOf(s_positionToIJ[turn], ij);
            position = (position << 2) | (uint)step;
            turn ^= s_positionToTurn[step];
        }
        return new S2CellId(((ulong)face << PositionBits) | (((position << 1) | 1) << (2 * (MaxLevel - level))));
    }

    /// <summary>The same for a column or row one step beyond the face, which lies on the face next to it.</summary>
    private static S2CellId FromFaceIJAround(int face, int i, int j, int level)
    {
        var size = 1 << level;
        if ((uint)i < (uint)size && (uint)j < (uint)size)
            return FromFaceIJ(face, i, j, level);

        // Just over the edge, whatever the level: there the undistorted projection finds the neighbour, too.
        var limit = double.BitIncrement(1);
        var (x, y, z) = ToDirection(
            face,
            double.Clamp((2.0 * i + 1) / size - 1, -limit, limit),
            double.Clamp((2.0 * j + 1) / size - 1, -limit, limit));
        var (newFace, u, v) = ToFace(x, y, z);
        return FromFaceIJ(newFace, ToIndex(0.5 * (u + 1), level), ToIndex(0.5 * (v + 1), level), level);
    }

    private static int ToIndex(double share, int level) =>
        int.Clamp((int)double.Floor(share * (1 << level)), 0, (1 << level) - 1);

    /// <summary>Column and row on the face, counted in cells of this level.</summary>
    private (int I, int J) GetIJ()
    {
        var (i, j, turn) = (0, 0, Face & 1);
        for (int level = Level, digit = 1; digit <= level; digit++)
        {
            var step = (int)(Id >> (PositionBits - 2 * digit)) & 3;
            int ij = s_positionToIJ[turn][step];
            i = (i << 1) | (ij >> 1);
            j = (j << 1) | (ij & 1);
            turn ^= s_positionToTurn[step];
        }
        return (i, j);
    }

    private Point GetPoint(double right, double up)
    {
        var (x, y, z) = GetDirection(right, up);
        return new Point(
            PortableMath.Atan2(y, x) * (180 / double.Pi),
            PortableMath.Atan2(z, double.Sqrt(x * x + y * y)) * (180 / double.Pi));
    }

    /// <summary>From the earth's middle to a place of the cell, given as shares of its width and height.</summary>
    private (double X, double Y, double Z) GetDirection(double right, double up)
    {
        var (i, j) = GetIJ();
        double size = 1 << Level;
        var (x, y, z) = ToDirection(Face, ToProjected((i + right) / size), ToProjected((j + up) / size));
        var length = double.Sqrt(x * x + y * y + z * z);
        return (x / length, y / length, z / length);
    }

    // The quadratic projection makes the cells of one level nearly equal in size.
    private static double ToProjected(double s) =>
        s >= 0.5 ? (4 * s * s - 1) / 3 : (1 - 4 * (1 - s) * (1 - s)) / 3;

    private static double FromProjected(double u) =>
        u >= 0 ? 0.5 * double.Sqrt(1 + 3 * u) : 1 - 0.5 * double.Sqrt(1 - 3 * u);

    private static (double X, double Y, double Z) ToDirection(int face, double u, double v) => face switch
    {
        0 => (1, u, v),
        1 => (-u, 1, v),
        2 => (-u, -v, 1),
        3 => (-1, -v, -u),
        4 => (v, -1, -u),
        _ => (v, u, -1),
    };

    private static (int Face, double U, double V) ToFace(double x, double y, double z)
    {
        var (ax, ay, az) = (double.Abs(x), double.Abs(y), double.Abs(z));
        if (ax > ay && ax > az)
            return x > 0 ? (0, y / x, z / x) : (3, z / x, y / x);
        if (ay > az)
            return y > 0 ? (1, -x / y, z / y) : (4, z / y, -x / y);
        return z > 0 ? (2, -x / z, -y / z) : (5, -y / z, -x / z);
    }
}
