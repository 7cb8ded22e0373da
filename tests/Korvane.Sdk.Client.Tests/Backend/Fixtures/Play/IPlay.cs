namespace Korvane.Sdk.Client.Tests.Backend.Fixtures;

using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;

/// <summary>A game that somebody plays, on this device alone or with others on a backend. Tests can't tell which.</summary>
public interface IPlay : IDisposable
{
    /// <summary>The session of the running game.</summary>
    CommandPipeline Pipeline { get; }

    IPrimaryModel Model { get; }

    /// <summary>The shared models that came to the running game, by their ids.</summary>
    IReadOnlyDictionary<Guid, SharedModel?> SharedModels { get; }

    /// <summary>The clock of everything that this game knows.</summary>
    TestClock Clock { get; }

    /// <summary>What went wrong since the first start.</summary>
    IReadOnlyList<string> Errors { get; }

    /// <summary>Lets time pass until every command has had its answers.</summary>
    void Settle();

    /// <summary>Ends the game without a word, whatever it does just now, and starts it again.</summary>
    void Kill();
}
