namespace Ashmere.UX;

public sealed class GuildForceViewModel : ViewModelBase
{
    /// <summary>A published picture of people who expect the player. Without one the screen shows its own.</summary>
    public static Sprite? GetGroupImage() => SpriteDefinitions.Instance.GetData("SurvivorGroupImage", SpriteCategory.Downloaded)?.GetIcon();

    public Sprite? SurvivorGroupImage => GetGroupImage();
}
