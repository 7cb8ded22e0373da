/*
 * Calls, in the order of their places, the handlers that GetHandler allows for the owner.
 */
namespace Ashmere.Model;

public sealed class ParameterlessTalentEvent : TalentEventBase<Action>
{
    public void Invoke(string? requiredOwnerId)
    {
        for (var place = 0; place < Count; place++)
            GetHandler(place, requiredOwnerId)?.Invoke();
    }
}
