namespace Korvane.Engine;

using System.Numerics;
using System.Runtime.InteropServices;

/// <summary>One corner of a flat-shaded triangle: 32 bytes, as the renderer uploads them.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public struct MeshVertex
{
    public Vector3 Position;
    public Vector3 Normal;

    /// <summary><see cref="Color.Packed"/>; opacity below 255 glows: 0 is lit by nothing but itself.</summary>
    public uint Color;

    /// <summary>The two bones that move the corner, the share of the second (0 to 255), and the tint slot (0 none, 1 to 3).</summary>
    public byte Bone, SecondBone, SecondWeight, Tint;
}
