namespace Ashmere.Model;

/// <summary>The platform account that the player is linked to.</summary>
public enum SocialIdType : byte
{
    None = 0,
    GooglePlay = 1,
    GameCenterLegacyPlayerId = 2,
    GameCenterTeamPlayerId = 3,
}
