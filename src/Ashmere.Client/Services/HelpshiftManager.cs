using Ashmere.Model;
using Ashmere.States;
using Korvane.Engine;
using Korvane.Sdk.Core;

namespace Ashmere.Client.Services;

/// <summary>The help desk. Where its own screens don't run, its pages open in the browser.</summary>
public sealed class HelpshiftManager : SingletonComponent<HelpshiftManager>
{
    public event Action? InboxMessageReceived;

    public int UnreadInboxMessagesCount { get; private set; }

    public void OnMessageInboxReceived()
    {
        UnreadInboxMessagesCount++;
        InboxMessageReceived?.Invoke();
    }

    public void ShowInbox() => Open("inbox");

    public void ShowFAQs(PlayerModel? playerModel) => Open("faq");

    public void ShowSingleFAQ(string section, List<string> tags, PlayerModel? playerModel) => Open($"faq/{Uri.EscapeDataString(section)}");

    private void Open(string page) => World.Use<Device>().Open($"https://{BuildConfiguration.Active.HsDomain}/{page}");
}
