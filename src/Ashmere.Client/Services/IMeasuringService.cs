namespace Ashmere.Client.Services;

/// <summary>An outside service that counts what players do. The game has none of its own and misses nothing without.</summary>
public interface IMeasuringService
{
    /// <summary>
    /// Whether the service took an event, by the name that it was sent under, or with an empty name the session; then the
    /// error, or nothing. A service that can't tell never does.
    /// </summary>
    event Action<string, string> Answered
    {
        add { }
        remove { }
    }

    /// <summary>Comes before everything else, and again with every new id.</summary>
    /// <param name="userId">By which the service knows the player; empty until the backend has issued one.</param>
    void Start(string userId);

    void SetAttribute(string name, object? value);

    void Send(string name, IReadOnlyDictionary<string, object> values);

    /// <summary>For services that choose by attributes whom they show something: they needn't wait for the next start.</summary>
    void ForceContentUpdate()
    {
    }

    /// <summary>Erases what it knows of the player.</summary>
    void ForgetUser()
    {
    }
}
