namespace Ashmere.Model;

public sealed class TalentEvent<T> : TalentEventBase<Action<T>>
{
    public void Invoke(T parameters, string? requiredOwnerId)
    {
        foreach (var handler in GetHandlers(requiredOwnerId))
            handler(parameters);
    }
}
