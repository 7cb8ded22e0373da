namespace Ashmere.Model.Map.Dynamic;

/// <summary>What one place of a region shows in the course of a day: never two missions at once.</summary>
public sealed class MissionSchedule
{
    private readonly List<TimeRange> _freeTimeSlots = [];
    private readonly List<MissionScheduleItem> _items = [];
    private int _lastFoundSlotIndex = -1;

    /// <param name="pointIndex">The place among the region's dynamic points.</param>
    /// <param name="time">The time to be filled.</param>
    public MissionSchedule(int pointIndex, TimeRange time)
    {
        PointIndex = pointIndex;
        _freeTimeSlots.Add(time);
    }

    private MissionSchedule(int pointIndex, IEnumerable<MissionScheduleItem> items)
    {
        PointIndex = pointIndex;
        _items.AddRange(items);
    }

    public int PointIndex { get; }

    public IReadOnlyList<MissionScheduleItem> Items => _items;

    /// <summary>What <see cref="FindTime"/> found.</summary>
    public TimeRange LastFoundTimeSlice { get; private set; }

    /// <summary>Draws a free time of that length; without one it draws nothing.</summary>
    public bool FindTime(RandomModel random, long milliseconds)
    {
        (_lastFoundSlotIndex, LastFoundTimeSlice) = (-1, default);
        var fitting = 0;
        foreach (var slot in _freeTimeSlots)
            if (slot.Milliseconds >= milliseconds)
                fitting++;
        if (fitting == 0)
            return false;

        for (var left = random.Next(0, fitting); left >= 0;)
            if (_freeTimeSlots[++_lastFoundSlotIndex].Milliseconds >= milliseconds)
                left--;
        LastFoundTimeSlice = new TimeRange(random, _freeTimeSlots[_lastFoundSlotIndex], milliseconds);
        return true;
    }

    /// <summary>Fills the time that was found last. What is left of it stays free, but for less than a minute.</summary>
    public void AddItem(MissionScheduleItem item)
    {
        if (_lastFoundSlotIndex < 0)
            throw new InvalidOperationException("No time was found for the mission");
        if (item.Time != LastFoundTimeSlice)
            throw new ArgumentException("The mission has another time than the one that was found", nameof(item));

        _freeTimeSlots[_lastFoundSlotIndex].ConsumeUnchecked(item.Time, out var left, out var right);
        var (hasLeft, hasRight) = (left.Minutes > 0, right.Minutes > 0);
        if (hasLeft || hasRight)
            _freeTimeSlots[_lastFoundSlotIndex] = hasLeft ? left : right;
        else
            _freeTimeSlots.RemoveAt(_lastFoundSlotIndex);
        if (hasLeft && hasRight)
            _freeTimeSlots.Add(right);
        _items.Add(item);
        (_lastFoundSlotIndex, LastFoundTimeSlice) = (-1, default);
    }

    /// <summary>Missions of this day that last into the next take the place of those that would overlap them.</summary>
    /// <param name="target">The same place on the next day.</param>
    /// <param name="timeThreshold">When the next day starts.</param>
    public MissionSchedule MergeInto(MissionSchedule target, long timeThreshold)
    {
        if (target.PointIndex != PointIndex)
            throw new ArgumentException("The schedules are of different places", nameof(target));

        var lasting = _items.FindAll(item => item.Time.End > timeThreshold);
        return new MissionSchedule(
            PointIndex,
            [.. lasting, .. target._items.Where(item => !lasting.Exists(other => other.Time.Overlaps(item.Time)))]);
    }

    /// <summary>The mission that is there at that time, if any.</summary>
    public MissionScheduleItem? GetItemAt(long timeMs)
    {
        foreach (var item in _items)
            if (item.Time.Contains(timeMs))
                return item;
        return null;
    }
}
