namespace Ashmere.Map.Decorators;

public interface ITileTask
{
    /// <summary>Keeps the callback from running; true when the work was already done and the callback waited.</summary>
    bool Cancel();
}
