/*
 * Builds the controls that a player sets or types into, and the chips that look akin to them. Each
 * control's visible parts are made first and caught in out variables, and then the component that
 * drives them is added with references to them, so a part must exist before its driver.
 * CountedInput goes further and reshapes the finished result of Input, which ties it to the node
 * names and components used there. Dropdown has a reference in both directions, which is closed at
 * its very end.
 */
namespace Ashmere.Content;

using Ashmere.UX.UserInput;

public static partial class Kit
{
    /// <summary>
    /// A switch that starts in the given state. The handler is added after IsOn has been set, so
    /// that first assignment does not reach it. The knob of 48 stands 6 from the left in a track of
    /// 112 by 60, which gives it the same margin above and below, and 52 to travel to the same
    /// margin on the right.
    /// </summary>
    public static UiNode Toggle(bool on, Action<bool>? changed = null)
    {
        var node = new UiNode("Toggle")
        {
            new UiShape { Corners = new Corners(20, 12) }.Out(out var track),
            Shape(Colors.White, new Corners(16, 8), shadow: SmallShadow).Size(48, 48).Anchor(At.Left, At.Left, 6).Named("Knob").Out(out var knob),
        }.Size(112, 60);
        var toggle = node.Add(new UiToggle { IsOn = on });
        node.Add(new ToggleLook { Track = track, Knob = knob.Rect() });
        if (changed != null)
            toggle.Changed.Add(changed);
        return node;
    }

    /// <summary>
    /// A field for one line of text, with a hint and a hidden focus ring. The mask on "Sight" cuts
    /// off what runs past the inset of 20, and the ring takes no input, so it does not catch
    /// presses meant for the field. The InputField comes last because it needs the label, the hint
    /// and the ring, and it is handed the same starting text as the label.
    /// </summary>
    public static UiNode Input(string hint, string text = "", int limit = 0)
    {
        var node = new UiNode("Input")
        {
            new UiShape { Color = Colors.White, Corners = 20, Border = 3, BorderColor = Colors.Line },
            new UiNode("Focus") { new UiShape { Color = Color.Clear, Corners = 20, Ring = 5, RingColor = Colors.Lantern, TakesInput = false } }
                .Fill().Hidden().Out(out var focus),
            // Letters may lean a little over the ends of the text.
            new UiNode("Sight")
            {
                new UiMask(),
                Text(hint, Lettering.Body, Colors.Ash).Fill(4, 0, 4, 0).Named("Hint").Out(out var placeholder),
                Text(text, Lettering.Body).Fill(4, 0, 4, 0).Named("Label").Out(out var label),
            }.Fill(20, 0, 20, 0),
        }.Size(0, 88);
        // What is typed scrolls.
        (label.Get<UiText>()!.Tags, label.Get<UiText>()!.MinFontSize) = (false, 0);
        node.Add(new InputField { Label = label.Get<UiText>(), Placeholder = placeholder, FocusMark = focus, Limit = limit, Text = text });
        return node;
    }

    /// <summary>
    /// For names and words that others read: only what can be drawn, and a count of the letters. Its
    /// <see cref="InputFieldCharacterCount"/> is told the limit.
    /// </summary>
    public static UiNode CountedInput(string hint, Lettering? lettering = null, bool multiLine = false)
    {
        const float room = 110;
        var node = Input(hint);
        var field = node.Get<InputField>()!;
        field.MultiLine = multiLine;
        // One line keeps 110 free on the right for the count. Several lines use the full width and
        // keep 60 free below instead, enough for a count that is 40 high and stands 16 above the
        // edge.
        node.Find("Sight")!.Fill(20, multiLine ? 20 : 0, multiLine ? 20 : room, multiLine ? 60 : 0);
        // The hint is changed together with the typed text, so both have the same font, size and
        // place. Without a lettering they keep what Input gave them.
        foreach (var text in (UiText[])[field.Label!, field.Placeholder!.Get<UiText>()!])
        {
            (text.Font, text.FontSize) = lettering is { } chosen ? (chosen.Font, chosen.Size) : (text.Font, text.FontSize);
            (text.Wrap, text.Align) = (multiLine, multiLine ? At.UpperLeft : At.Left);
        }

        node.Add(Text("", Lettering.Number with { Size = 30 }, Colors.Ash, At.Right).Size(room, 40)
            .Anchor(multiLine ? At.LowerRight : At.Right, -24, multiLine ? 16 : 0).Named("Count").Out(out UiText count));
        node.Add(new FilterSurrogatesAndZWJ());
        node.Add(new InputFieldCharacterCount { LetterCountText = count });
        return node;
    }

    /// <summary>One of several texts. They open below it, over everything else.</summary>
    public static UiNode Dropdown(VectorIcon? icon = null)
    {
        var item = Text("", Lettering.Body).Fill(16, 0, 16, 0);
        // The pattern for one entry. Its ground starts out clear, and MarkedOption colours it by
        // comparing the entry's text with that of the marked option, so the texts of the options
        // need to differ.
        var options = new UiNode("Options")
        {
            new UiColumn(),
            new UiNode("Option")
            {
                new UiShape { Color = Colors.White.WithAlpha(0), Corners = 12 }.Out(out var ground),
                new DropdownItemHelper { Background = ground },
                new MarkedOption().Out(out var mark),
                new UiButton().Out(out var choice),
                item,
            }.Size(0, 76),
        };
        // Hangs 8 below the field and is as wide as it. With its pivot at the top, the fitted
        // height extends downwards, and Free keeps it out of the field's row.
        var list = new UiNode("List")
        {
            new UiShape { Color = Colors.White, Corners = 20, Border = 3, BorderColor = Colors.Line, Shadow = LargeShadow },
            new UiColumn { Padding = new Padding(12, 12, 12, 12) },
            new SizeFitter { Height = true },
            Scroll(options).With(new RoomFor { Content = options.Rect(), Most = float.PositiveInfinity }),
        }.Span(At.LowerLeft, At.LowerRight, top: 8, bottom: -8, pivot: At.Top).Free();
        list.Active = false;
        var node = new UiNode("Dropdown")
        {
            new UiShape { Color = Colors.White, Corners = 20, Border = 3, BorderColor = Colors.Line },
            new UiRow { Padding = new Padding(28, 0, 28, 0), Spacing = 18, Align = At.Left },
        }.Size(0, 88);
        // The growing label pushes the arrow to the far end. Without an icon, Some adds nothing
        // and the label comes first.
        AddAll(node, [.. Some(icon, 40, Colors.Ink), Text("", Lettering.Body).Grow().Named("Label").Out(out var label), Icon(Icons.Down, 36), list]);
        // The mark was made before the dropdown that it reads, so it is linked only now. Until
        // then its Dropdown is null and it does nothing.
        mark.Dropdown = node.Add(new UiDropdown { Label = label.Get<UiText>(), List = list, Item = choice });
        return node;
    }

    /// <summary>The time left: under an hour it is urgent, under ten minutes alarming.</summary>
    public static UiNode TimerChip(string text, Color? ground = null) => Chip(text, Icons.Timer, ground);

    /// <summary>
    /// A small label on a coloured ground. Dark wins over a given ground: it sets bone letters on
    /// ink, and the ground counts only when dark is false, with sand where none is given.
    /// </summary>
    public static UiNode Chip(string text, VectorIcon? icon = null, Color? ground = null, bool dark = false)
    {
        var ink = dark ? Colors.Bone : Colors.Ink;
        var node = new UiNode("Chip")
        {
            new UiShape { Color = dark ? Colors.Ink : ground ?? Colors.Sand, Corners = 14, TakesInput = false },
            new UiRow { Padding = new Padding(16, 0, 16, 0), Spacing = 8, Align = At.Middle },
        }.Size(0, 48);
        return AddAll(node, [.. Some(icon, 34, ink), Text(text, Lettering.Number with { Size = 30 }, ink).Named("Label")]);
    }
}
