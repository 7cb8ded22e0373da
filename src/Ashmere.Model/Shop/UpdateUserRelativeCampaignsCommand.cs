namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Starts and ends the shop sections that open for each player at a time of their own.</summary>
public sealed class UpdateUserRelativeCampaignsCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public UpdateUserRelativeCampaignsCommand() { }

    public UpdateUserRelativeCampaignsCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var (level, campaigns) = (Player.Ref.Level, Player.Ref.UserRelativeCampaigns);
        var sections = context.GetGed().ShopSections?.FindAll(section => section.IsUserRelativeCampaign) ?? [];
        campaigns.RemoveAll(campaign =>
            !sections.Exists(section => section.Id == campaign.Id)
            || campaign.UpdateCampaign(context.Time, level) == CampaignState.Passed);
        foreach (var section in sections)
        {
            if (campaigns.Exists(campaign => campaign.Id == section.Id))
                continue;
            var campaign = new UserRelativeCampaignModel();
            campaign.Initialize(section);
            if (campaign.UpdateCampaign(context.Time, level) != CampaignState.Passed)
                campaigns.Add(campaign);
        }
    }
}
