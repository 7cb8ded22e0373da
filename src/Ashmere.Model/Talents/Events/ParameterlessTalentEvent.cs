namespace Ashmere.Model;

public sealed class ParameterlessTalentEvent : TalentEventBase<Action>
{
    public void Invoke(string? requiredOwnerId)
    {
        foreach (var handler in GetHandlers(requiredOwnerId))
            handler();
    }
}
