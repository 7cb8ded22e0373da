namespace Ashmere.Model;

/// <summary>An event of the game that talents may change while it happens.</summary>
public abstract class TalentEventBase<T> : ITalentEventUnsubscribe where T : Delegate
{
    // The order in which talents are called decides fights, so it is the same wherever talents came and went in the same
    // order: a newcomer takes the place that was left last.
    private readonly List<(TalentBase? Talent, T Handler)> _subscriptions = [];
    private readonly Stack<int> _vacated = [];

    protected int Count => _subscriptions.Count;

    public void Subscribe(TalentBase talent, T handler)
    {
        if (Find(talent) >= 0)
            throw new ArgumentException($"{talent.GetType().Name} listens to the event already", nameof(talent));
        if (_vacated.TryPop(out var place))
            _subscriptions[place] = (talent, handler);
        else
            _subscriptions.Add((talent, handler));
    }

    public void Unsubscribe(TalentBase talent)
    {
        var place = Find(talent);
        if (place < 0)
            return;
        _subscriptions[place] = default;
        _vacated.Push(place);
    }

    /// <summary>Null for a place whose talent doesn't hear the event.</summary>
    /// <param name="requiredOwnerId">Whose event it is; null for nobody's.</param>
    protected T? GetHandler(int place, string? requiredOwnerId)
    {
        var (talent, handler) = _subscriptions[place];
        return talent != null && IsInvokeAllowed(talent, requiredOwnerId) ? handler : null;
    }

    private int Find(TalentBase talent) => _subscriptions.FindIndex(subscription => subscription.Talent == talent);

    private static bool IsInvokeAllowed(TalentBase talent, string? requiredOwnerId)
    {
        if (talent.IsSupportTalent)
            return requiredOwnerId != null && !requiredOwnerId.Contains(TalentBase.TalentEnemyTag);
        return requiredOwnerId == null ? talent.AllowInvokeWithNullRequiredOwnerId : requiredOwnerId == talent.TalentOwnerId;
    }
}
