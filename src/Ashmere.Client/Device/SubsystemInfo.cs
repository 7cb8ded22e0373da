namespace Ashmere.Client.Services;

/// <summary>
/// Whether a part of the game is ready. Whoever needs it to wait takes a lock (`info++`) and gives it back (`info--`).
/// </summary>
public sealed class SubsystemInfo(SubsystemState initialState)
{
    private SubsystemState _state = initialState;
    private int _locks;

    public event Action<SubsystemInfo>? OnStateChange;

    /// <summary>Setting another state forgets all locks.</summary>
    public SubsystemState State
    {
        get => _state;
        set
        {
            if (_state == value)
                return;

            _locks = 0;
            _state = value;
            OnStateChange?.Invoke(this);
        }
    }

    /// <summary>With locks it works, without it is ready.</summary>
    public int Locks
    {
        get => _locks;
        set
        {
            _locks = value;
            var state = value == 0 ? SubsystemState.Ready : SubsystemState.Working;
            if (_state == state)
                return;

            _state = state;
            OnStateChange?.Invoke(this);
        }
    }

    public static implicit operator bool(SubsystemInfo info) => info._state == SubsystemState.Ready;

    public static implicit operator int(SubsystemInfo info) => info._locks;

    public static SubsystemInfo operator ++(SubsystemInfo info)
    {
        info.Locks++;
        return info;
    }

    public static SubsystemInfo operator --(SubsystemInfo info)
    {
        info.Locks--;
        return info;
    }
}
