namespace Ashmere.Tests;

using System.Collections;
using System.Numerics;
using Ashmere.Combat;
using Ashmere.Model;
using Ashmere.States;
using Ashmere.UX;
using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;

/// <summary>Fights on the player's own floor, which a desk simulates.</summary>
public sealed class FloorFightTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;
    private readonly GameRun _game;

    public FloorFightTests()
    {
        _game = new GameRun(_folder);
        DeviceClock.Source = new ScriptClock(_game.World.Clock);
        _game.EnterMap(4);
    }

    private static PlayerModel Player => GameRun.States.GlobalState!.Player!;

    private CombatController Fight => _game.World.Find<CombatController>()!;

    public void Dispose()
    {
        _game.Dispose();
        DeviceClock.Source = TimeProvider.System;
        GameRun.Delete(_folder);
    }

    [Fact]
    public void Debug()
    {
        Play(ScriptFight.Open(["Encounter", "Pistol"]));
        Assert.False(_game.Popup<CombatHUD>().ArSelectButton.Owner.Active);
        _game.Popup<CombatHUD>().OnFleeClicked();
        _game.Popup<MissionEndPopup>();
        _game.Tap("Go on");
        _game.Until(() => GameRun.IsOnMap);
        EditorARController.Install(_game.World);
        Play(ScriptFight.Open(["Encounter", "Pistol"]));
        _game.Popup<CombatHUD>().OnARSelectClicked();
        _game.Until(() => Fight.AREnabled && Fight.Rotlings.Count > 0);
        _game.Run(2);
        CombatHUD hud = _game.Popup<CombatHUD>();
        Console.Error.WriteLine($"{hud.State} {hud.Visible} {hud.Owner.ActiveInHierarchy} {string.Join(" ", hud.Owner.GetAllBelow<Canvas>(true).Select(c => $"{c.Enabled}{c.Draws}{c.DrawList.Count}"))} {string.Join(" ", hud.Owner.GetAllBelow<UiGroup>(true).Select(c => $"{c.Owner.Name}{c.Alpha}"))}");
    }

    private void Play(IEnumerator routine, float seconds = 120)
    {
        FrameRoutine running = _game.World.Routines.Start(null, routine);
        _game.Until(() => running.Done, seconds);
    }
}
