namespace Korvane.Engine;

using System.Text.Json;

/// <summary>
/// Chinese and Japanese go without spaces. BudouX has learned from many texts which letters speak for a new phrase, where they stand
/// around its beginning, and which against it. Where its models couldn't be fetched, phrases are unknown.
/// </summary>
public sealed class Phrases : WorldService
{
    /// <summary>Chinese words that may begin a phrase. Elsewhere their first letters end one and say where: 地图上 is "on the map".</summary>
    private const string PlaceWords = "上面 上方 上海 上午 上次 上限 上来 上來 中国 中國 中文 中心 中央 中间 中間 中午 里面 裡面";

    private readonly Dictionary<ulong, int> _weights = [];
    private float _doubt;
    private string? _language;

    public static bool IsEastAsian(int character) =>
        character is >= 0x2E80 and < 0xA000 or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFF61;

    /// <summary>From now on texts are in this language, such as "ja-JP".</summary>
    public void Speak(string? language)
    {
        if (_language == language)
            return;
        _language = language;
        _weights.Clear();
        _doubt = 0;
        var path = Path.Combine(Fonts.Folder, language + ".phrases");
        if (!File.Exists(path))
            return;
        // A line of JavaScript that names the model: groups such as "BW2", each with letters and their weights.
        var text = File.ReadAllText(path);
        using var model = JsonDocument.Parse(text.AsMemory()[text.IndexOf('{')..(text.LastIndexOf('}') + 1)]);
        foreach (var group in model.RootElement.EnumerateObject())
        {
            // Groups of one and of three letters count from the third letter before the place, those of two from the second.
            var first = (ulong)(group.Name[2] - '0' + (group.Name[0] == 'B' ? 1 : 0));
            foreach (var entry in group.Value.EnumerateObject())
            {
                var weight = entry.Value.GetInt32();
                _weights.Add(entry.Name.Aggregate(first, (key, letter) => key << 16 | letter), weight);
                _doubt += weight / 2f;
            }
        }
    }

    /// <summary>Above 0 where a phrase begins with this letter, and below where it goes on: the further from 0, the surer.</summary>
    internal float BeginsWith(ReadOnlySpan<Letter> letters, int place)
    {
        var score = -_doubt;
        for (var first = int.Max(place - 3, 0); first < int.Min(place + 3, letters.Length); first++)
        {
            var key = (ulong)(first - place + 4);
            for (var i = first; i < int.Min(int.Min(first, place) + 3, letters.Length); i++)
            {
                key = key << 16 | (ushort)letters[i].Character;
                if (_weights.TryGetValue(key, out var weight))
                    score += weight;
            }
        }

        return EndsPlace(letters, place) ? MathF.Min(score, -1) : score;
    }

    /// <summary>The models let such a letter begin a phrase. In Japanese it does.</summary>
    private bool EndsPlace(ReadOnlySpan<Letter> letters, int place) =>
        letters[place].Character is '上' or '中' or '里' or '裡' && _language?.StartsWith("zh", StringComparison.Ordinal) == true
            && (place + 1 == letters.Length || !PlaceWords.AsSpan().Contains([(char)letters[place].Character, (char)letters[place + 1].Character], StringComparison.Ordinal));
}
