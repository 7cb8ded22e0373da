namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class GuildCreatePopupDesign : PopupDesign<GuildCreatePopup>
{
    private const float SheetTop = 1030, Gap = 20;
    private static readonly Lettering s_short = Lettering.Number with { Size = 42 };

    protected override GuildCreatePopup Design(UiNode canvas)
    {
        var popup = new GuildCreatePopup { Additive = true, SortOnTopDepth = true, UsualEdge = Colors.Line, ShortEdge = Colors.Rot, ProfaneEdge = Colors.Lantern };
        var name = Localized(CountedInput("", s_short), "GuildCreatePopup.Name.Hint").Out(out TextInput nameInput);
        var tag = Localized(CountedInput("", s_short), "GuildCreatePopup.Tag.Hint").Out(out TextInput tagInput);
        var words = Localized(CountedInput("", Lettering.Body with { Size = 33 }, multiLine: true), "GuildCreatePopup.Description.Hint").Out(out TextInput wordsInput);
        var page = new UiNode("Form")
        {
            ViewModel(out GuildCreateViewModel vm).Out(out var controller),
            GuildPictures.Founding(SheetTop + 70, below: 820),
            // The cloth of the flag.
            GuildEmblems.Emblem(292, tagged: false).Anchor(At.UpperLeft, 587, -263).BindGuild(() => vm.Emblem),
            // A tap beside the editor takes the choice back.
            new UiNode("Beside") { new UiHitArea(), new UiButton(), new PressedBy { Keys = [Key.Escape] } }.Fill(0, 0, 0, 1920 - SheetTop)
                .BindClick("DiscardSymbol").BindActive(() => vm.IsEditingSymbol),
            Shrinking(Text("", Lettering.Display with { Size = 104 }, wrap: true), 56).Size(360, 200).Anchor(At.UpperLeft, 44, -44).BindValue(() => vm.Title),
            Text("", Lettering.Body with { Size = 34, LineHeight = 1.4f }, align: At.UpperLeft, wrap: true).Size(380, 160).Anchor(At.UpperLeft, 44, -262).BindValue(() => vm.Info),
            new UiNode("Sheet")
            {
                SheetGround(),
                new UiColumn { Padding = new Padding(PageMargin, 36, PageMargin, PageMargin), Spacing = Gap },
                Row(Gap, name.Size(0, 100).Grow(), tag.Size(290, 100)).Size(0, 100),
                SmallButton("", ButtonKind.Third, Icons.Edit).Named("Suggestion").BindValue(() => vm.Suggestion).BindClick("Suggest").BindActive(() => vm.CanSuggest),
                new UiNode("Texts")
                {
                    new UiRow { Spacing = Gap, Stretch = true },
                    words.Grow(),
                    new UiNode("EmblemButton")
                    {
                        new UiShape { Color = Colors.White, Corners = new Corners(48, 20), Footing = 8, FootingColor = Colors.Line, Shadow = SmallShadow },
                        new UiButton(),
                        GuildEmblems.Emblem(214, tagged: false).Anchor(At.Middle, 0, 4).BindGuild(() => vm.Emblem),
                        new UiNode("Pencil")
                        {
                            new UiShape { Color = Colors.Ink, Corners = new Corners(20, 12), TakesInput = false },
                            Icon(Icons.Edit, 44, Colors.Bone).Anchor(At.Middle)
                        }.Size(64, 64).Anchor(At.LowerRight, -14, 22),
                    }.Size(290, 0).Tinted().BindClick("EditSymbol").BindActive(() => vm.IsShowingForm),
                }.Grow().BindActive(() => vm.IsShowingForm),
                Editor(vm),
                new UiNode("Door")
                {
                    new UiRow { Spacing = Gap },
                    Localized(Text("", Lettering.Body with { Size = 33 }).Grow(), "GuildInfoPopup.GuildStatus.OpenGuild"),
                    Toggle(true).BindToggle(() => vm.IsOpenForAll, "ToggleDoor").BindInteractable(() => vm.CanChangeDoor),
                }.Size(0, 72).BindActive(() => vm.IsEditingGuild),
                Text("", Lettering.Body, Color.Hex("#A33513"), At.Middle, wrap: true).BindValue(() => vm.Message).BindActive(() => vm.HasMessage),
                new UiNode("Waiting") { new UiRow { Align = At.Middle }, Waiting() }.Size(0, 120).BindActive(() => vm.IsWorking),
                Localized(Button("", large: true).Size(0, 120), "GuildCreatePopup.Apply").BindClick("ApplySymbol").BindActive(() => vm.IsEditingSymbol),
                Button("", large: true).Size(0, 128).BindValue(() => vm.SaveLabel).BindClick("Save").BindInteractable(() => vm.CanSave).BindActive(() => vm.CanChange),
                Localized(Button(""), "GuildCreatePopup.ContinueWithDefaults").BindClick("UseDefaults").BindActive(() => vm.CanUseDefaults),
                Localized(SmallButton("", ButtonKind.Third, Icons.Flee), "GuildCreatePopup.Leave").BindClick("Leave").BindActive(() => vm.CanLeave),
            }.Fill(0, SheetTop, 0, 0),
            IconButton(Icons.Close).Named("Close").Anchor(At.UpperRight, -44, -44).BindClick("Close").BindActive(() => vm.CanClose),
        }.Fill();
        canvas.Add(new UiNode("Page") { new FadeEntrance(), PageGround(), page }.Fill());
        (popup.Controller, popup.NameInput, popup.TagInput, popup.DescriptionInput) = (controller, nameInput, tagInput, wordsInput);
        return popup;
    }

    protected override void Preview(GuildCreatePopup popup)
    {
        if (PreviewGame.Current.Guilds is { } guilds)
            popup.Bind(guilds, newGuild: guilds.Guild == null);
    }

    private static UiNode Editor(GuildCreateViewModel vm) => new UiNode("Editor")
    {
        new UiShape { Color = Colors.White, Corners = new Corners(48, 20) },
        new UiColumn { Padding = new Padding(24, 22, 24, 28), Spacing = 24 },
        new UiNode("Signs") { new UiRow { Align = At.Middle } }.Size(0, 120).BindList(() => vm.Icons, icon => Sign(icon)),
        new UiNode("Inks")
        {
            new UiRow { Spacing = 36, Stretch = true },
            Column(14, Icon(null, 44).BindImage(() => vm.Ground), new UiNode("Ground") { Inks() }.Grow().BindList(() => vm.Colors1, ink => Ink(ink))).Grow(),
            Column(14, Icon(null, 44).BindImage(() => vm.Sign), new UiNode("Sign") { Inks() }.Grow().BindList(() => vm.Colors2, ink => Ink(ink))).Grow(),
        }.Grow(),
    }.Grow().BindActive(() => vm.IsEditingSymbol);

    private static UiGrid Inks() => new() { CellSize = new(104, 88), Spacing = 12, RowSpacing = 12 };

    private static UiNode Sign(SymbolChoice icon) => new UiNode("Sign")
    {
        new UiHitArea(),
        new UiButton(),
        new UiNode("Chosen") { new UiShape { Color = Color.Hex("#FFE6B0"), Corners = new Corners(36, 16), Ring = 5, RingColor = Colors.Ink, TakesInput = false } }
            .Fill().BindActive(() => icon.IsChosen),
        GuildEmblems.Emblem(88, tagged: false).Anchor(At.Middle).BindGuild(() => icon.Emblem),
    }.Size(118, 120).BindClick("Pick");

    private static UiNode Ink(SymbolChoice ink) => new UiNode("Ink")
    {
        new UiShape { Corners = new Corners(40, 14), Border = 3, BorderColor = Color.Hex("#B9A883").WithAlpha(0.5f) },
        new UiButton(),
        new UiNode("Chosen") { new UiShape { Color = Color.Clear, Corners = new Corners(40, 14), Ring = 8, RingColor = Colors.Ink, TakesInput = false }, Tick() }
            .Fill().BindActive(() => ink.IsChosen),
    }.BindColor(() => ink.Ink).BindClick("Pick");
}
