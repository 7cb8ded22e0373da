namespace Ashmere.Content.Screens;

using System.Runtime.CompilerServices;

public static partial class Bindings
{
    /// <summary>
    /// The icon of a catalogue entry, with a sign in its place while it still loads. A node that keeps proportions takes
    /// those of the icon.
    /// </summary>
    public static TNode BindIcon<TNode>(this TNode node, Func<SpriteData?> entry, bool keepDefault = false, [CallerArgumentExpression(nameof(entry))] string path = "")
        where TNode : SceneObject => node.BindIcon(keepDefault, path);

    /// <summary>The published picture with that id.</summary>
    public static TNode BindIcon<TNode>(this TNode node, Func<string?> id, bool keepDefault = false, [CallerArgumentExpression(nameof(id))] string path = "")
        where TNode : SceneObject => node.BindIcon(keepDefault, path);

    /// <summary>The emblem of a guild.</summary>
    public static TNode BindGuild<TNode>(this TNode node, Func<Model.GuildDiscovery?> guild, [CallerArgumentExpression(nameof(guild))] string path = "")
        where TNode : SceneObject
    {
        var part = Part<GuildSymbol>(node);
        part.Bind(new MviGuildSymbol { Target = part.Get<GuildSymbol>()! }, path);
        return node;
    }

    /// <summary>Who somebody is, on an <see cref="Kit.Avatar"/>.</summary>
    public static TNode BindPortrait<TNode>(this TNode avatar, Func<PortraitInfo?> portrait, [CallerArgumentExpression(nameof(portrait))] string path = "")
        where TNode : SceneObject
    {
        var ground = avatar.Get<UiShape>()!;
        ground.LowerColor = null;
        avatar.Bind(new PlayerPortrait { Portrait = avatar.Find("Portrait")!.Get<UiImage>(), BackgroundToColor = ground }, path);
        return avatar;
    }

    /// <summary>How many steps of a <see cref="PopupTierRoot"/> are done.</summary>
    public static TNode BindTiers<TNode>(this TNode node, Func<PopupTierData> tiers, [CallerArgumentExpression(nameof(tiers))] string path = "")
        where TNode : SceneObject
    {
        var part = Part<PopupTierRoot>(node);
        part.Bind(new MviTierRoot { Target = part.Get<PopupTierRoot>()! }, path);
        return node;
    }

    /// <summary>What is in a chest. The node that is bound stays; its <see cref="TierRewardInfo"/> hides without a chest.</summary>
    public static TNode BindReward<TNode>(this TNode node, Func<TierRewardViewModel?> reward, [CallerArgumentExpression(nameof(reward))] string path = "")
        where TNode : SceneObject
    {
        node.Bind(new MviTierReward { Target = Part<TierRewardInfo>(node).Get<TierRewardInfo>()! }, path);
        return node;
    }

    /// <summary>A number, or a time, that is counted to. The view model hears "AnimationCompleted" with its id.</summary>
    public static TNode BindCount<TNode>(
        this TNode node, Func<MviValueAnimator.AnimationValues> values, float wait = 0.5f, bool hideZero = false, [CallerArgumentExpression(nameof(values))] string path = "")
        where TNode : SceneObject
    {
        Part<UiText>(node).Bind(new MviValueAnimator { AnimationWait = wait, HideWhenZero = hideZero }, path);
        return node;
    }

    /// <summary>A progress such as 37/100, counted up to.</summary>
    public static TNode BindProgress<TNode>(this TNode node, Func<MviProgressValueAnimator.AnimationValues> values, [CallerArgumentExpression(nameof(values))] string path = "")
        where TNode : SceneObject
    {
        Part<UiText>(node).Bind(new MviProgressValueAnimator(), path);
        return node;
    }

    /// <summary>What was gained grows on a <see cref="ProgressBarWithDelta"/>.</summary>
    public static TNode BindGain<TNode>(
        this TNode node, Func<MviAnimatedProgressBarWithDelta.AnimationValues> values, float wait = 0.5f, [CallerArgumentExpression(nameof(values))] string path = "")
        where TNode : SceneObject
    {
        Part<ProgressBarWithDelta>(node).Bind(new MviAnimatedProgressBarWithDelta { AnimationWait = wait }, path);
        return node;
    }

    private static TNode BindIcon<TNode>(this TNode node, bool keepDefault, string path) where TNode : SceneObject
    {
        var part = Part<UiImage>(node);
        part.Bind(new MviDownloadableImage { PreserveDefaultSprite = keepDefault, UseAspectRatioFitter = part.Get<AspectFitter>() != null }, path);
        return node;
    }
}
