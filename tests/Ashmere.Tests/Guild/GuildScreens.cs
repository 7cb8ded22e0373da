namespace Ashmere.Tests.Guild;

using Ashmere.Content.Screens;
using Korvane.Sdk.Client.Tests.Backend.Fixtures;

/// <summary>What one player of a town sees of guilds. Each has a device of his own.</summary>
internal sealed class GuildScreens
{
    private readonly GuildClient _client;

    public GuildScreens(BackendTown town, GuildClient client)
    {
        _client = client;
        Widget = Put<SocialWidget>(town.World);
        Info = Put<GuildInfoPopup>(town.World);
        Widget.Init(client.Guilds, client.Boards, new PlayerController(client.Model), client.Infos, client.Inbox);
        Widget.OnOpen();
        client.Settle();
    }

    public SocialWidget Widget { get; }

    public GuildInfoPopup Info { get; }

    /// <summary>All that can be read now.</summary>
    public string Words => Read(Widget.Owner);

    public string WordsOfInfo => Read(Info.Owner);

    public void Open(SocialWidget.SocialMode mode)
    {
        Widget.ChangeMode(mode);
        _client.Settle();
    }

    public void ShowInfo(Guid guildId)
    {
        Info.Bind(guildId, _client.Guilds, _client.Infos);
        _client.Settle();
    }

    /// <summary>The button of that name in the open view.</summary>
    public void Press(SceneObject place, string name)
    {
        place.GetAllBelow<UiButton>().First(button => button.Owner.Name == name).Click();
        _client.Settle();
    }

    public static T Put<T>(World world) where T : PopupBase
    {
        var scene = SceneDesign.All.First(design => design.Name == typeof(T).Name).Build().Single();
        world.Keep(scene);
        scene.Active = true;
        return scene.Get<T>()!;
    }

    private static string Read(SceneObject place) => string.Join('\n', place.GetAllBelow<UiText>().Select(text => text.Text));
}
