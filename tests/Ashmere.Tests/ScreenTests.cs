using System.Runtime.CompilerServices;
using Ashmere.Content;
using Ashmere.Content.Screens;
using Korvane.Engine;
using Korvane.Sdk.Core;
using Korvane.Sdk.Logging;
using Korvane.Sdk.UX.Popup;
using Localization = Korvane.Sdk.UX.Globalization.Localization;

namespace Ashmere.Tests;

public sealed class ScreenTests
{
    private readonly World _world = new();
    private readonly List<string> _problems = [];

    public ScreenTests()
    {
        _world.Use<Folders>().Packaged = Path.Combine(AppContext.BaseDirectory, "StreamingAssets");
        AssetHolder.Resources = DesignerAssets.Make;
        Localization.Instance = new PackagedTexts();
        _world.SceneSource = SceneDesign.Find;
        _world.Keep(PopupDesign.SharedCamera());
        _world.Log.Written += (text, trace, kind) => Note(kind != LogKind.Info, text + trace);
        LogManager.ConsoleWriter = (severity, text) => Note(severity is ConsoleSeverity.Warning or ConsoleSeverity.Error, text);
    }

    public static TheoryData<string> Popups => [.. SceneDesign.All.OfType<PopupDesign>().Select(d => d.Name)];

    [Theory]
    [MemberData(nameof(Popups))]
    public void Every_screen_opens_twice_binds_all_it_shows_and_leaves_nothing_behind(string name)
    {
        var design = (PopupDesign)SceneDesign.All.First(d => d.Name == name);
        Run(1);
        int objects = CountObjects();
        WeakReference popup = Show(design);
        Assert.Empty(_problems);
        Assert.Equal(objects, CountObjects());
        GC.Collect();
        Assert.False(popup.IsAlive, $"Something still refers to {name}.");
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference Show(PopupDesign design)
    {
        PopupBase? popup = null;
        PopupManager.Instance.PopupCreated += Remember;
        for (int i = 0; i < 2; i++)
        {
            design.OpenPreview();
            Run(1);
            Assert.Equal(PopupBase.PopupState.Open, popup!.State);
            Assert.Contains(popup.Owner.GetAllBelow<Canvas>(), c => c.DrawList.Count > 0);
            if (PopupManager.Instance.IsOpen(popup))
                PopupManager.Instance.Close(popup);
            else
                PopupManager.Instance.CloseHud(popup, null);
            Run(1);
            Assert.False(popup.Owner.Active);
        }

        PopupManager.Instance.PopupCreated -= Remember;
        PopupManager.Instance.DestroyPopups();
        Run(0.2f);
        return new WeakReference(popup);

        void Remember(PopupBase created) => popup = created;
    }

    private void Run(float seconds)
    {
        for (; seconds > 0; seconds -= 1 / 30f)
            _world.Frame(1 / 30f);
    }

    private int CountObjects()
    {
        // Managers that a screen calls into life stay.
        return _world.Scenes.Sum(s => s.Roots.Sum(Count)) + Count(PopupManager.Instance.Owner);

        static int Count(SceneObject node) => 1 + node.Transform.Children.Sum(c => Count(c.Owner));
    }

    private void Note(bool problem, string text)
    {
        if (problem)
            _problems.Add(text);
    }
}
