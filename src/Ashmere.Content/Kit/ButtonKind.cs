namespace Ashmere.Content;

public enum ButtonKind
{
    /// <summary>The one main action of a screen.</summary>
    Main,
    Second,
    Third,

    /// <summary>Costs something.</summary>
    Pay,
}
