/*
 * Checks how times, dates, numbers, names, mission titles and dialogue lines become text for the
 * player. The constructor gives every test a new World and a new EchoTexts, so a language or
 * callback set by one test does not reach the next through Localization.Instance. Most
 * expectations therefore show the key that was asked for and its arguments, joined by "|".
 * DeviceClock.Source is static too, but the constructor does not reset it; the test that changes
 * it puts it back itself.
 */
namespace Ashmere.Client.Tests.Ui.Text;

using Ashmere.Model.Content;
using Ashmere.UX;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Globalization;
using Localization = Korvane.Sdk.UX.Globalization.Localization;

public sealed class TextHelperTests
{
    public TextHelperTests()
    {
        _ = new World();
        Localization.Instance = new EchoTexts();
    }

    /// <summary>
    /// 90,000,000 ms are 25 hours, so one day and one hour. The smaller unit is shown even when it
    /// is 0, and half a second is cut to 0.
    /// </summary>
    [Theory]
    [InlineData(90_000_000, "TimeFormat.d.h|1|1")]
    [InlineData(86_400_000, "TimeFormat.d.h|1|0")]
    [InlineData(5_400_000, "TimeFormat.h.m|1|30")]
    [InlineData(3_600_000, "TimeFormat.h.m|1|0")]
    [InlineData(60_000, "TimeFormat.m.s|1|0")]
    [InlineData(500, "TimeFormat.s|0")]
    public void A_countdown_shows_its_two_largest_units(long milliseconds, string text) =>
        Assert.Equal(text, DateTimeHelpers.LocalizeTime(milliseconds));

    [Fact]
    public void The_last_second_can_show_its_fractions()
    {
        Assert.Equal("TimeFormat.s|0.5", DateTimeHelpers.LocalizeTime(TimeSpan.FromSeconds(0.5), useTotalSeconds: true));
        // Fractions appear only below one second; 1.5 is cut to 1.
        Assert.Equal("TimeFormat.s|1", DateTimeHelpers.LocalizeTime(TimeSpan.FromSeconds(1.5), useTotalSeconds: true));
    }

    /// <summary>
    /// One Chinese, Japanese or Korean character is enough for the lower minimum, as "小Q" shows.
    /// Cyrillic counts as letters, and ideographic full stops do not help.
    /// </summary>
    [Theory]
    [InlineData("花", 2)]
    [InlineData("ハル", 2)]
    [InlineData("하나", 2)]
    [InlineData("小Q", 2)]
    [InlineData("Al", 3)]
    [InlineData("Ёж", 3)]
    [InlineData("。。", 3)]
    public void Two_characters_say_as_much_as_three_letters(string name, int minimum) => Assert.Equal(minimum, TextHelpers.GetMinimumLength(name, letters: 3, characters: 2));

    /// <summary>
    /// The 60 passed below is the limit in seconds under which the answer is "Moment". Months count
    /// 30 days and years 365: 59 days are 1 month and 29 days, 400 days are 1 year and 35 days,
    /// which leaves 1 month.
    /// </summary>
    [Theory]
    [InlineData(59, "Moment")]
    [InlineData(60, "Minutes|1")]
    [InlineData(61, "Minutes|1")]
    [InlineData(3 * 3600 + 60, "HoursMinutes|3|1")]
    [InlineData(2 * 86400 + 3600, "DaysHours|2|1")]
    [InlineData(59 * 86400, "MonthsDays|1|29")]
    [InlineData(400 * 86400, "YearsMonths|1|1")]
    public void What_is_past_is_told_in_words(int seconds, string text) =>
        Assert.Equal("PrettyTimeSpan." + text, DateTimeHelpers.PrettyDateTime(TimeSpan.FromSeconds(seconds), 60));

    [Theory]
    [InlineData("en-US", "1,234", "TimeFormat.s|0.5", "Jan 2, 1970")]
    [InlineData("de-DE", "1.234", "TimeFormat.s|0,5", "2. Jan. 1970")]
    [InlineData("ru-RU", "1\u00A0234", "TimeFormat.s|0,5", "2 янв. 1970")]
    [InlineData("ko-KR", "1,234", "TimeFormat.s|0.5", "1970년 1월 2일")]
    public void Numbers_and_dates_are_written_as_the_language_writes_them(string language, string number, string time, string day)
    {
        Localization.Instance.ChangeLanguage(language);
        // 1234.9 is cut, not rounded. 129,600,000 ms are a day and a half, noon of 2 January 1970
        // in UTC, so moderate time zones agree on the day. Time 0 gives an empty text.
        Assert.Equal(
            (number, time, day, ""),
            (TextHelpers.Prettify(1234.9), DateTimeHelpers.LocalizeTime(TimeSpan.FromSeconds(0.5), useTotalSeconds: true),
                DateTimeHelpers.PrettyDay(129_600_000), DateTimeHelpers.PrettyDay(0)));
        // The grouping sign must be in the fonts as well, which for Russian is a no-break space.
        Assert.All([Fonts.Text(), Fonts.Title(800)], font => Assert.True(font.HasCharactersRecursive(number)));
    }

    /// <summary>The board of a season's last week closes at 23:00, world time.</summary>
    [Theory]
    [InlineData(-8, "Jan 25, 2027")]
    [InlineData(0, "Jan 25, 2027")]
    [InlineData(13, "Jan 26, 2027")]
    public void A_day_is_that_of_the_players_own_place(int hours, string day)
    {
        Localization.Instance.ChangeLanguage("en-US");
        // 23:00 UTC is 15:00 of the same day at -8, but noon of the next day at +13.
        DeviceClock.Source = new Place(hours);
        try
        {
            Assert.Equal(day, DateTimeHelpers.PrettyDay(new DateTimeOffset(2027, 1, 25, 23, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds()));
        }
        finally
        {
            // The source is shared by the whole process; left in place, it would shift the dates
            // of later tests.
            DeviceClock.Source = TimeProvider.System;
        }
    }

    [Fact]
    public void Missions_are_counted_as_players_see_them()
    {
        // Both indices start at 0, but the chapter is shown from 3 and the mission from 1.
        Assert.Equal("3-1", StorylineLocalization.GetMissionShortTitle(0, 0));
        Assert.Equal("Storyline.Chapter.Mission.ComingSoon", StorylineLocalization.GetMissionShortTitle(null));
    }

    /// <summary>
    /// The first colon ends the speaker's name and later ones belong to the message. A space after
    /// it is dropped, and without a colon the speaker is empty.
    /// </summary>
    [Theory]
    [InlineData("Tolvar: Wait: what?", "Tolvar", "Wait: what?")]
    [InlineData("Tolvar:Wait", "Tolvar", "Wait")]
    [InlineData("Silence.", "", "Silence.")]
    public void A_line_of_dialogue_begins_with_its_speaker(string line, string speaker, string said)
    {
        // Only the key for mission 7, outro, message 2 yields the line. Any other key comes back
        // as itself and would fail the comparison.
        Localization.Instance.RegisterMissingTextCallback((id, _) => id == "Storyline.Uid7.Outro.Message2" ? line : id);
        StorylineLocalization.GetMissionDialogueMessage(intro: false, 7, 2, out var actor, out var message);
        Assert.Equal((speaker, said), (actor, message));
    }

    [Fact]
    public void Texts_of_the_game_data_show_which_language_was_chosen()
    {
        // Has to be set before the provider is made, which takes its first language from the
        // device.
        World.Current.Use<Device>().Language = "de";
        LocalizationData data = new() { Localization = [new() { Id = "Ok", EnEn = "Fine" }, new() { Id = "Ok", EnEn = "Well" }] };
        var texts = new GedLocalizationProvider(data);
        // There is no German text, so the English one appears with the language in front. Of two
        // entries with the same id the last one counts.
        Assert.Equal(("de", "deWell"), (texts.CurrentLanguage, texts.GetText("Ok")));
        // Set before a language is requested by index; index 0 then stands for EnEn, whose texts
        // carry no prefix.
        LocalizationData.Instance = data;
        texts.RequestLanguageChange(0);
        Assert.Equal(("EnEn", "Well"), (texts.CurrentLanguage, texts.GetText("Ok")));
        Assert.Throws<InvalidOperationException>(() => texts.ChangeLanguage("xx"));
        Assert.Throws<InvalidOperationException>(() => texts.RequestLanguageChange(10));
        // An index below the range ends in another exception than one above it.
        Assert.Throws<IndexOutOfRangeException>(() => texts.RequestLanguageChange(-1));
    }

    [Fact]
    public void One_font_alone_must_have_all_letters_of_a_text()
    {
        var latin = Fonts.Text();
        // The line break needs no glyph.
        Assert.True(latin.HasCharactersRecursive("Ashmere\n"));
        Assert.False(latin.HasCharactersRecursive("Ashmere \U000F1234"));
        // The font's file throws as soon as it is loaded, so this also proves that an empty text
        // is answered without loading it.
        Assert.True(new Font("empty", new Lazy<TrueTypeFile>(() => throw new InvalidOperationException())) { Fallbacks = [latin] }.HasCharactersRecursive(""));
    }

    /// <summary>
    /// A clock with a fixed offset from UTC and no daylight saving. The platform accepts offsets
    /// from -14 to 14 hours.
    /// </summary>
    private sealed class Place(int hours) : TimeProvider
    {
        public override TimeZoneInfo LocalTimeZone { get; } = TimeZoneInfo.CreateCustomTimeZone("There", TimeSpan.FromHours(hours), null, null);
    }
}
