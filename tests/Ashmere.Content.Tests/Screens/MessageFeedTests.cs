namespace Ashmere.Content.Tests.Screens;

using Ashmere.Content.Screens;
using Ashmere.UX;

public sealed class MessageFeedTests
{
    private readonly World _world = new();
    private readonly MessageFeed _feed = new() { Spacing = 10 };

    public MessageFeedTests()
    {
        _world.Use<Screen>().Size = new(1080, 1920);
        _world.ActiveScene.Add(new UiNode("Screen") { new Canvas(), new UiNode("Feed") { _feed }.Top(600) });
        Play(0.1f);
    }

    private string Shown => string.Join(' ', _feed.ShownMessages.Where(message => message.ShouldBeDisplayed).Select(message => ((DefaultMessage)message).BodyText.Text));

    [Fact]
    public void Messages_come_one_after_the_other_and_push_each_other_up()
    {
        Post("A");
        Post("B");
        Post("C");

        Play(0.2f);
        Assert.Equal("A", Shown);
        Play(0.5f);
        Assert.Equal("B A", Shown);
        Play(3);
        Assert.Equal("C B A", Shown);
        Assert.Equal(0, _feed.ShownMessages[0].TargetOffset.Y);
        Assert.Equal(((UiRect)_feed.ShownMessages[0].Transform).Height + 10, _feed.ShownMessages[1].TargetOffset.Y);
        Play(4.5f);
        Assert.Empty(_feed.AllMessages);
    }

    [Fact]
    public void What_is_higher_than_its_room_covers_nothing_above_it()
    {
        _feed.Owner.Top(60);
        Post("A");
        Play(1);
        Assert.Equal(60, _feed.ShownMessages[0].TargetOffset.Y + ((UiRect)_feed.ShownMessages[0].Transform).Height);
    }

    [Fact]
    public void What_went_with_its_screen_does_not_come_back_with_it()
    {
        Post("The hill is empty");
        Play(1);
        _feed.Clear();
        _feed.Owner.Active = false;
        Play(1);
        _feed.Owner.Active = true;
        Play(0.05f);
        Assert.Empty(_feed.AllMessages);
    }

    [Fact]
    public void A_message_may_wait_and_so_may_all()
    {
        Post("A", skin => skin.PrerollSecs = 1);
        Post("B");
        Play(0.2f);
        Assert.Equal("B", Shown);
        Play(1.2f);
        Assert.Equal("A B", Shown);

        _feed.PauseNewPosts(5);
        _feed.PauseNewPosts(1);
        Post("C");
        Play(2);
        Assert.Equal("A B", Shown);
    }

    [Fact]
    public void There_is_room_for_some_and_shy_ones_hide()
    {
        _feed.MaxMessages = 2;
        Post("A");
        Post("B", skin => skin.ShowOnlyWhenFirst = true);
        Play(1);
        Assert.Equal("B A", Shown);
        Post("C");
        Play(1);
        Assert.Equal("C A", Shown);
        _feed.GetLatestMessage()!.Dismiss();
        Play(1.5f);
        Assert.Equal("B A", Shown);
    }

    [Fact]
    public void News_of_one_kind_refresh_or_replace_the_old()
    {
        Post("A", skin => skin.Stackable = true);
        Play(1);
        Post("B", skin => skin.Stackable = true);
        Assert.Equal("B", Shown);

        _feed.Clear();
        Play(1);
        Post("C", skin => skin.OnlyOne = true);
        Play(1);
        Post("D", skin => skin.OnlyOne = true);
        Play(0.6f);
        Assert.Equal("D", Shown);
    }

    [Fact]
    public void Words_come_when_the_last_ones_are_gone()
    {
        Say("A");
        Play(1);
        Assert.Equal("A", Shown);
        _feed.Clear();
        Say("B");
        for (var i = 0; i < 20; i++)
        {
            Play(0.05f);
            Assert.InRange(_feed.ShownMessages.Count(message => message.Owner.Get<UiGroup>()!.Alpha > 0), 0, 1);
        }

        Assert.Equal("B", Shown);

        void Say(string text)
        {
            var message = _feed.GetMessage(MessageType.Prompt, FeedSkins.Prompt());
            message.SetContent(text, "", useProceedArrow: false);
            _feed.Post(message);
        }
    }

    [Fact]
    public void Nobody_clicks_away_what_he_has_not_seen()
    {
        Post("A", skin => skin.Sticky = true);
        Play(0.2f);
        var message = _feed.ShownMessages[0];
        message.OnClick();
        Assert.False(message.Dismissed);
        Play(9);
        Assert.Equal("A", Shown);
        message.OnClick();
        Assert.True(message.Dismissed);
    }

    [Fact]
    public void A_tap_leads_on_from_words_that_could_be_read()
    {
        var message = _feed.GetMessage(MessageType.Prompt, FeedSkins.Prompt());
        message.Sticky = true;
        message.SetContent("A", "", useProceedArrow: true);
        _feed.Post(message);
        Play(1.2f);
        message.OnClick();
        Assert.False(message.Dismissed);
        Play(1);
        message.OnClick();
        Assert.True(message.Dismissed);
    }

    [Theory]
    [InlineData(0, 4, "1 2 3 4")]
    [InlineData(4, 4, "5")]
    [InlineData(2, 1, "3")]
    public void A_new_level_shows_its_cards_some_at_a_time(int first, int count, string expected)
    {
        var skin = FeedSkins.Note(Icons.Info);
        skin.Badge = new UiNode("Cards");
        skin.Owner.AddChild(skin.Badge);
        for (var i = 0; i <= 5; i++)
            skin.Badge.AddChild(new UiNode(i == 0 ? "Template" : $"{i}"));
        skin.Badge.Transform.Children[0].Owner.Active = false;
        var feed = new LevelUpFeed { CardUnlockSkin = skin, FeatureUnlockSkin = FeedSkins.Note(Icons.Info) };
        _feed.Owner.Add(feed);

        feed.PostUnlockedCards(first, count, MessageType.Default);
        Play(0.2f);

        var cards = ((DefaultMessage)feed.ShownMessages.Single()).Badge!;
        Assert.Equal(expected, string.Join(' ', cards.Transform.Children.Where(card => card.Owner.Active).Select(card => card.Owner.Name)));
    }

    [Fact]
    public void The_bar_of_a_reload_is_full_when_the_weapon_is()
    {
        var note = FeedSkins.Note(Icons.Info);
        var feed = new CombatFeed
        {
            BriefingMessageSkin = note, CombatMessageSkin = note, CallSkin = FeedSkins.Call(), BaitRewardTierUpSkin = note, BaitScoreSkin = note,
            ReloadingSkin = FeedSkins.Reloading(), Scores = _feed,
        };
        _feed.Owner.Add(feed);

        feed.PostReloading(2, MessageType.WeaponReloading);
        Play(1);
        var message = (DefaultMessage)feed.ShownMessages.Single();
        Assert.InRange(message.ProgressSlider!.Share, 0.35f, 0.6f);
        Play(1.5f);
        Assert.InRange(message.ProgressSlider.Share, 0.99f, 1);
        Play(1);
        Assert.Empty(feed.AllMessages);
    }

    private void Post(string text, Action<DefaultMessage>? change = null)
    {
        var skin = FeedSkins.Note(Icons.Info, stackable: false);
        change?.Invoke(skin);
        var message = _feed.GetMessage(MessageType.Default, skin);
        message.SetContent(text, "", useProceedArrow: false);
        _feed.Post(message);
    }

    private void Play(float seconds)
    {
        for (; seconds > 0.001f; seconds -= 0.05f)
            _world.Frame(0.05f);
    }
}
