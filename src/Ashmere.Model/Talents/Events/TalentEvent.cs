/*
 * Passes one record to each allowed handler in turn, so later talents see what earlier ones
 * changed.
 */
namespace Ashmere.Model;

public sealed class TalentEvent<T> : TalentEventBase<Action<T>>
{
    public void Invoke(T parameters, string? requiredOwnerId)
    {
        // Count is read anew at each turn, so a talent appended by a handler is called in the same
        // round.
        for (var place = 0; place < Count; place++)
            GetHandler(place, requiredOwnerId)?.Invoke(parameters);
    }
}
