/*
 * Builds the popup that closes a mission, for victory and defeat alike. Design lays down both
 * result stages, then a content layer with the view model, a title for each outcome and one sheet
 * whose blocks appear by their own conditions. The rows of the sheet come from Line, Progresses
 * and Way, and the finished parts go to MissionEndPopup, which receives both stages inactive.
 * Preview shows a victory with sample results.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Audio;
using Ashmere.Content.Figures;
using Ashmere.Model;
using Ashmere.Model.Combat;
using Ashmere.Test;
using static Ashmere.Content.Kit;

public sealed class MissionEndPopupDesign : PopupDesign<MissionEndPopup>
{
    /// <summary>
    /// Both transitions of s_turn watch this parameter: on, a row fades in over Motion.ListRow;
    /// off, it goes back to waiting at once.
    /// </summary>
    private const string CanShow = "CanShow";

    /// <summary>Of four tasks and the beginning of a fifth.</summary>
    private const float MostQuestHeight = 456;

    private static readonly Lettering Number = Lettering.Title with { Size = 32 }, QuestLine = Lettering.Body with { Size = 28 };
    /// <summary>
    /// Covers the sand of a damage sign while the row's HeroRests is set.
    /// </summary>
    private static readonly Color s_wound = Color.Hex("#F6C9C0");

    /// <summary>A row that waits for its turn, and one that has had it.</summary>
    private static readonly AnimatorController s_turn = new()
    {
        Rig = Rig.Self,
        Parameters = [new AnimatorParameter(CanShow, AnimatorParameterKind.Bool)],
        Layers =
        [
            new AnimatorLayer("Base",
                Shows("Waiting", 0, new AnimatorTransition("Shown", CanShow) { Seconds = Motion.ListRow }),
                Shows("Shown", 1, new AnimatorTransition("Waiting", new AnimatorCondition(CanShow, Comparison.IsOff)) { Seconds = 0 })),
        ],
    };

    /// <summary>How the fight ended is heard already.</summary>
    protected override UISoundType Sound => UISoundType.None;

    /// <summary>
    /// The order of the Add calls matters: the stages come first, then the layer for touches, then
    /// the content. Every binding comes after the content node, because that is where vm is
    /// assigned.
    /// </summary>
    protected override MissionEndPopup Design(UiNode canvas)
    {
        // Both stages are built whatever the outcome, since it is not known at this point. The
        // places for heroes come back through out variables and are passed on to the popup, except
        // crew, which the defeat title's binding feeds.
        UiNode victory = ResultStages.Victory(out var heroes, out var saved, out var alone), defeat = ResultStages.Defeat(out var crew);
        canvas.Add(victory);
        canvas.Add(defeat);
        // Goes in after the stages and before the content, so the sheet and its button are not
        // behind it.
        canvas.Add(new UiNode("Fingers") { new UiHitArea() }.Fill().Beyond());
        // Darkens the top 22 percent of the victory stage, from 0.78 of its height upwards, fading
        // out downwards, so that the bright title stands out from the scene.
        victory.Add(Shape(Colors.Ink.WithAlpha(0.5f), lower: Colors.Ink.WithAlpha(0)).Span(new(0, 0.78f), At.UpperRight).Beyond());
        var content = new UiNode("Content") { ViewModel(out MissionEndViewModel vm).Out(out var controller) }.Fill();
        canvas.Add(content);
        // Neither stage shows until one of them is turned on through VictoryBg or FailureBg.
        victory.Active = defeat.Active = false;

        // Title, plate and story line hang from the top at fixed offsets, so a missing story line,
        // the lowest of them, leaves the other two where they are.
        content.Add(new UiNode("Won")
        {
            Title(TextOverWorld("", Lettering.Result, Colors.Bone, At.Middle)).Top(150, 48, 40).BindValue(() => vm.LocalizedTitle),
            new UiNode("Plate")
            {
                new UiShape { Color = Colors.Plate, Corners = 20, TakesInput = false },
                new UiRow { Padding = new Padding(28, 8, 28, 12), Align = At.Middle },
                Text("", Lettering.Button with { Size = 44, LineHeight = 1.1f }, Colors.Bone, At.Middle).BindValue(() => vm.Outcome),
            }.Anchor(At.Top, 0, -220).Fit(),
            new UiNode("Story")
            {
                new UiShape { Corners = 20, Border = 4, BorderColor = Colors.Ink, TakesInput = false },
                new UiRow { Padding = new Padding(20, 6, 24, 8), Spacing = 12, Align = At.Middle },
                Icon(Icons.Story, 44, Colors.Ink),
                Text("", Lettering.Subheading).BindValue(() => vm.StorylineMissionShortTitle),
                Text("", Lettering.Subheading).BindValue(() => vm.StorylineMissionName),
            }.Anchor(At.Top, 0, -312).Fit().BindColor(() => vm.StorylineMissionDifficultyColor).BindActive(() => vm.IsStorylineMission),
        }.Fill().Beyond().BindActive(() => vm.IsVictory));
        // The second binding on the title has nothing to do with its text: it ignores the UiText
        // and uses the change of BeatenComrades to let the crew on the defeat stage show them.
        content.Add(new UiNode("Lost")
        {
            Title(Text("", Lettering.Result with { Size = 140, LineHeight = 1 }, Colors.Ink, At.Middle)).Top(150, 316, 40).BindValue(() => vm.LocalizedTitle)
                .Bind(() => vm.BeatenComrades, (UiText _, List<string> comrades) => crew.Show(comrades)),
        }.Fill().Beyond().BindActive(() => vm.IsVictory, negate: true));

        // One column serves every outcome, and the height follows the content through SizeFitter.
        // Score depends on WasBait, the info rows on victory, reason and advice on defeat, and the
        // damage block on the number of its rows, so that none leaves no empty frame. BindList and
        // BindActive sit on the same node there, which keeps frame and rows together.
        content.Add(new UiNode("Sheet")
        {
            SheetGround(),
            new UiColumn { Padding = new Padding(SheetMargin, 34, SheetMargin, 48), Spacing = 26 },
            new SizeFitter { Height = true },
            new SheetEntrance(),
            new Standing { Docked = true },
            Way(Text("", Lettering.Label).BindValue(() => vm.PhaseLabelText), out var tiers),
            new UiNode("Score")
            {
                new UiColumn { Spacing = 8 },
                Row(16,
                    Text("", Lettering.Display).BindValue(() => vm.ScoreText),
                    Spring(),
                    Chip("", Icons.Stash, Colors.Lantern).BindValue(() => vm.RewardLevelLabel)),
                Bar(0, color: Colors.LanternFoot).Bind(() => vm.NextLevelUnit, (Bar bar, float share) => bar.Share = share),
                Text("", Lettering.Label, Colors.Ash).BindValue(() => vm.ScoreForNextLevelLabel),
            }.BindActive(() => vm.WasBait),
            Localized(Text("", Lettering.Heading, wrap: true), "MissionEnd.NobodySaved.Advice").BindActive(() => vm.WasNobodySaved),
            new UiNode("Info")
            {
                new UiShape { Color = Colors.Sand, Corners = 20, TakesInput = false },
                new UiColumn { Padding = new Padding(28, 8, 28, 8) },
            }.BindList(() => vm.InfoToTell, Info, renew: true).BindActive(() => vm.IsVictory),
            Column(4,
                Text("", Lettering.Body, Colors.Ash, wrap: true).BindValue(() => vm.DefeatReason),
                Text("", Lettering.Heading, wrap: true).BindValue(() => vm.DefeatAdvice)).BindActive(() => vm.IsVictory, negate: true),
            new UiNode("Damage")
            {
                new UiShape { Color = Colors.White, Corners = new Corners(60, 20), TakesInput = false },
                new UiColumn { Padding = new Padding(28, 6, 36, 6) },
            }.BindList(() => vm.InfoOfDefeat, Damage, renew: true).BindActive(() => vm.InfoOfDefeat.Count),
            Progresses(vm).BindActive(() => vm.HasQuestProgress),
            Localized(Text("", Lettering.Body, wrap: true), "MissionEnd.NobodySaved.Reward").BindActive(() => vm.IsChestLeft),
            ChestBanner.Of(vm).Out(out var reward),
            new UiNode("ChestAhead")
            {
                new UiShape { Color = Colors.Sand, Corners = 20, TakesInput = false },
                new UiRow { Padding = new Padding(28, 10, 24, 10), Spacing = 28, Align = At.Middle },
                Column(16,
                    Text("", Lettering.Heading).BindText("MissionEnd.ChestAhead", () => vm.StageCount),
                    Row(8).BindList(() => vm.Stages, MapEncounterPopupDesign.Stage)).Grow(),
                Picture(null).Size(150, 150).BindImage(() => vm.ChestAhead),
            }.BindActive(() => vm.IsChestAhead),
            Button("", large: true).Size(0, 128).BindValue(() => vm.LocalizedButtonText).TestId(UIElements.MissionEndPopup.Action.Claim).Out(out UiButton close),
        }.Span(At.LowerLeft, At.LowerRight).Out(out var sheet));
        // Both anchors lie on the lower edge, so with the pivot at the bottom the sheet grows
        // upwards as blocks appear, and the claim button keeps its place.
        sheet.Rect().Pivot = At.Bottom;
        // What the popup drives itself is handed over here; whatever is bound to the view model
        // needs no entry.
        return new MissionEndPopup
        {
            Controller = controller, CloseButton = close, ContentRoot = content, FailureBg = defeat, VictoryBg = victory, HeroPlaces = heroes,
            SavedPlace = saved, LonePlace = alone,
            Arm = Cast.Arm, RewardsInfo = reward, TierRoot = tiers,
        };
    }

    protected override void Preview(MissionEndPopup popup)
    {
        var game = PreviewGame.Current;
        var player = game.Player.Player;
        // More than two tiers are asked for so that tier 2 lies within the mission and the row of
        // steps has something to show. The first match is taken, so the game data must hold at
        // least one.
        var subtype = Ged.Instance.Where<MissionSubtype>(row => row.MissionType == MissionType.InfestedSite && row.TierCount > 2)[0];
        var mission = new MissionModel { Type = MissionType.InfestedSite, MissionSubtypeId = subtype.Id, Tier = 2, TierCount = subtype.TierCount, CurrentLevel = 8 };
        // The preview's player is shared through PreviewGame.Current, so its results are kept here
        // and put back after Initialize has run with the sample ones.
        var before = player.LastCombatResults;
        player.LastCombatResults = new CombatResults { ShotsFired = 34, Headshots = 11, RotlingsKilled = 17 };
        List<GuildQuestProgressViewModel> board = [new(4, "Clear stages of infested sites", 43, 41, 60, true), new(7, "Win fights", 20, 18, 20, false)];
        popup.Initialize(game.Pipeline, player, [], victory: true, mission, null, board, null, ["HeroOttilie"], 0);
        player.LastCombatResults = before;
    }

    /// <summary>Long words must fit too.</summary>
    private static UiNode Title(UiNode text)
    {
        // Sets the floor for shrinking: the defeat title starts at 140 and may go down to 80.
        text.Get<UiText>()!.MinFontSize = 80;
        return text;
    }

    /// <summary>
    /// The clip ignores its time and holds one alpha throughout, so the fade comes from the
    /// transition between two such states. It writes to pose[0] of the row's own rig, for which the
    /// row needs a UiGroup.
    /// </summary>
    private static AnimatorState Shows(string name, float alpha, params AnimatorTransition[] ways) =>
        new(name, new Clip(name, 1, (pose, _, _) => pose[0].Alpha = alpha, loops: true)) { Transitions = ways };

    /// <summary>
    /// Has the same parts as a damage row but is lower, 66 against 110, with a plain icon for a
    /// sign.
    /// </summary>
    private static SceneObject Info(MissionEndInfoViewModel row) => Line(row, Icon(Icons.Clip, 44, Colors.Ink).BindImage(() => row.Icon), 18, 44).Size(0, 66);

    /// <summary>After a defeat there is less to tell, and more room for it.</summary>
    private static SceneObject Damage(MissionEndInfoViewModel row) => Line(
        row,
        new UiNode("Sign")
        {
            Shape(Colors.Sand, new Corners(38, 14)).Fill(),
            Shape(s_wound, new Corners(38, 14)).Fill().BindActive(() => row.HeroRests),
            Icon(Icons.Clip, 50, Colors.Ink).Anchor(At.Middle).BindImage(() => row.Icon),
        }.Size(76, 84),
        22, 58).Size(0, 110);

    /// <summary>
    /// Shared by Info and Damage, which supply the sign, the gap and the size of the number and set
    /// the height themselves.
    /// </summary>
    private static UiNode Line(MissionEndInfoViewModel row, UiNode sign, float gap, float numberSize)
    {
        // The message grows, which pushes the talent icon, the perk and the number to the right
        // edge, where the numbers of all rows line up.
        var line = Row(gap,
            sign,
            Text("", Lettering.Body).BindValue(() => row.Message).Grow(),
            Icon(Icons.Heal, 38, Colors.MossFoot).BindActive(() => row.ShowHealingTalent),
            Picture(null).Size(56, 56).BindImage(() => row.PerkIcon).BindActive(() => row.ShowPerkIcon),
            Text("", Lettering.Title with { Size = numberSize }).BindCount(() => row.NumberValue));
        // Free takes the rule out of the row's layout; otherwise it would count as one more
        // column.
        line.Add(Shape(Colors.Line).Top(2).Free().With(new RuleBetween()));
        // Carries the alpha that the states of s_turn write; without it the row could not fade.
        line.Add(new UiGroup());
        // The controller is shared by all rows, but each has its own animator, so each can wait
        // for its own turn.
        var animator = new Animator { Controller = s_turn };
        line.Add(animator);
        // Gets the row's animator together with its waiting times. As long as CanShow is off, the
        // row stays in Waiting with alpha 0, though it already takes up its room in the sheet.
        line.Add(new MissionEndInfoRowWait { Animator = animator, MinWaitTime = 0.3f, WaitTimeInterval = 0.12f });
        return line;
    }

    /// <summary>Many tasks of a board may advance at once; there must be room for who won.</summary>
    private static UiNode Progresses(MissionEndViewModel vm)
    {
        // Player quests and guild board differ in number, marks and source, but both go through
        // Progress and look alike. Each section hides with its title when its own flag is off, and
        // the caller hides the whole window when there is no progress at all.
        var quests = Column(
            26,
            Quests("MissionEnd.YourQuests", Column(16).BindList(() => vm.PlayerQuestProgresses, quest => Progress(
                Text("", Number, Colors.Bone, At.Middle).BindValue(() => quest.ViewId), Text("", QuestLine).BindValue(() => quest.QuestDescription),
                Finished().BindActive(() => quest.IsCompleted), Text("", Lettering.Number).BindProgress(() => quest.QuestProgress),
                GainBar(18).BindGain(() => quest.Gain)))).BindActive(() => vm.ShowsPlayerQuests),
            Quests("MissionEnd.GuildBoard", Column(16).BindList(() => vm.GuildQuestsToTell, quest => Progress(
                Text("", Number, Colors.Bone, At.Middle).BindValue(() => quest.QuestNumber), Text("", QuestLine).BindValue(() => quest.QuestDescription),
                Row(8, Chip("×2", ground: Colors.Lantern).BindActive(() => quest.IsMoreGuildProgressTalentApplied), Finished().BindActive(() => quest.IsCompleted)),
                Text("", Lettering.Number).BindProgress(() => quest.QuestProgress), GainBar(18).BindGain(() => quest.Gain)))).BindActive(() => vm.ShowsBoard));
        var window = Scroll(quests);
        // Measures the column inside the scroll window rather than the window itself, with 456 as
        // the limit, so a long board scrolls instead of pushing the sheet up over the stage.
        window.Add(new RoomFor { Content = quests.Rect(), Most = MostQuestHeight });
        return window;
    }

    private static UiNode Quests(string titleId, UiNode list) => Column(16, Localized(Text("", Lettering.Label, Colors.Ash), titleId), list);

    private static UiNode Finished() => Icon(Icons.Check, 40, Colors.Moss);

    /// <summary>
    /// The nodes arrive already bound, so this method only arranges them and needs to know neither
    /// kind of quest.
    /// </summary>
    private static UiNode Progress(UiNode number, UiNode text, UiNode marks, UiNode count, UiNode bar) => Column(8,
        Row(14,
            new UiNode("Number") { new UiShape { Color = Colors.Ink, Corners = new Corners(22, 9), TakesInput = false }, number.Fill() }.Size(44, 50),
            text.Grow(),
            marks,
            count),
        bar);

    /// <summary>The steps that are done, the current one, and those to come.</summary>
    private static UiNode Way(UiNode label, out PopupTierRoot root)
    {
        // All three shapes fill the same area, and PopupTierPoint receives them as Done, Current
        // and NotDone to choose from.
        var step = new UiNode("Tier")
        {
            Step(Colors.Mere).Out(out var done), Step(Colors.Lantern).Out(out var current), Step(Colors.Line).Out(out var open),
        }.Size(0, 28).Grow();
        (current.Get<UiShape>()!.Border, current.Get<UiShape>()!.BorderColor) = (4, Colors.Ink);
        // The pattern for the steps is inactive and free of the layout, so it takes no room beside
        // the label. The steps themselves belong in the container named steps.
        var template = new UiNode("Template") { step }.Free();
        template.Active = false;
        var node = Row(22, Row(8).Size(0, 28).Grow().Out(out var steps), label, template).Size(0, 36);
        // The slider given as Progress sits on the inactive template, so PopupTierRoot has one to
        // work with and nothing of it is seen.
        root = new PopupTierRoot
        {
            Progress = template.Add(new UiSlider()), PointContainer = steps.Transform,
            PointTemplate = step.Add(new PopupTierPoint { Done = done, Current = current, NotDone = open }),
        };
        node.Add(root);
        return node;

        static UiNode Step(Color color) => Shape(color, new Corners(12, 5)).Fill();
    }
}
