/*
 * Holds one slot for each object of a rig; Take overwrites them all, and Blend mixes in another
 * pose slot by slot.
 */
namespace Korvane.Engine;

/// <summary>What one or several clips want a rig to look like.</summary>
public sealed class Pose
{
    private readonly PoseSlot[] _slots;

    internal Pose(int count) => _slots = new PoseSlot[count];

    public int Count => _slots.Length;

    /// <summary>
    /// By reference, so that a clip's writes reach the array, not a copy.
    /// </summary>
    public ref PoseSlot this[int slot] => ref _slots[slot];

    internal void Take(Pose other) => other._slots.CopyTo(_slots, 0);

    internal void Blend(Pose other, float weight, float[]? mask = null)
    {
        for (var i = 0; i < _slots.Length; i++)
            _slots[i].Blend(in other._slots[i], mask == null ? weight : weight * mask[i]);
    }
}
