namespace Ashmere.Model;

using Ashmere.Model.Content;

public sealed partial class UserRelativeCampaignModel
{
    public void Initialize(ShopSection? section)
    {
        if (section == null)
            return;
        Id = section.Id;
        ValidityStartDateTime = section.CampaignStartDate;
        ValidityEndDateTime = section.CampaignEndDate;
        Duration = section.CampaignDuration;
        Cooldown = section.CampaignCooldown;
        SectionId = section.SectionId;
        MinLevel = section.MinPlayerLevel;
        MaxLevel = section.MaxPlayerLevel;
    }

    public void SetCampaignState(CampaignState newState, long time)
    {
        State = newState;
        if (newState == CampaignState.Active && time > 0)
            LastStartDateTime = time;
    }

    public CampaignState UpdateCampaign(long time, int playerLevel)
    {
        switch (State)
        {
            case CampaignState.Inactive:
                TryStartCampaign(time, playerLevel);
                break;
            case CampaignState.Active:
                CheckActiveState(time, playerLevel);
                break;
            case CampaignState.Cooldown:
                UpdateCooldown(time, playerLevel);
                break;
        }
        return State;
    }

    /// <summary>A campaign starts only while a whole run still fits.</summary>
    public bool TryStartCampaign(long time, int playerLevel)
    {
        var canStart = time >= ValidityStartDateTime
            && time + Duration * 1000 <= ValidityEndDateTime
            && time < ValidityEndDateTime
            && MinLevel <= playerLevel && playerLevel <= MaxLevel;
        SetCampaignState(
            canStart ? CampaignState.Active
                : time >= ValidityStartDateTime && time >= ValidityEndDateTime ? CampaignState.Passed
                : CampaignState.Inactive,
            time);
        return canStart;
    }

    public void CheckActiveState(long time, int playerLevel)
    {
        var end = LastStartDateTime + Duration * 1000;
        if (end + Cooldown * 1000 <= time)
            TryStartCampaign(time, playerLevel);
        else if (end <= time)
            SetCampaignState(CampaignState.Cooldown, time);
    }

    public void UpdateCooldown(long time, int playerLevel)
    {
        if ((Duration + Cooldown) * 1000 + LastStartDateTime <= time)
            TryStartCampaign(time, playerLevel);
    }
}
