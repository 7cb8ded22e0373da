namespace Ashmere.UX;

/// <summary>Lets the confetti below it fall, if the designers want any.</summary>
public sealed class GachaConfettiController : SceneComponent
{
    protected override void OnStart()
    {
        if (!Ged.Instance.GetConfig<bool>("Gacha.IsGachaConfettiOn"))
            return;
        foreach (var confetti in Transform.Children)
            confetti.Owner.Active = true;
    }
}
