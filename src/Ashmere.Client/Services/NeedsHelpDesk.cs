namespace Ashmere.Client.Services;

/// <summary>Stands on whatever leads to player support, and takes it away where there is none.</summary>
public sealed class NeedsHelpDesk : SceneComponent
{
    protected override void OnCreate() => Owner.Active = HelpshiftManager.Instance.HasHelp;
}
