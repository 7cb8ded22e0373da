namespace Ashmere.Content.Sounds;

using Ashmere.Content.Sounds.Music;
using Korvane.Sdk.Audio;
using Korvane.Sdk.Audio.Experimental;

/// <summary>Everything that is to be heard, and how it is mixed. A new sound is one more entry in the list of its kind.</summary>
public static class SoundAssets
{
    private static readonly SoundGroup s_music = new("Music"), s_score = new("Score", s_music);
    private static readonly SoundGroup s_effects = new("Effects"), s_ambience = new("Ambience", s_effects);
    private static readonly SoundGroup s_fanfares = new("Fanfares", s_effects);
    private static readonly SoundGroup s_weapons = new("Weapons", s_effects), s_rotlings = new("Rotlings", s_effects), s_blasts = new("Blasts", s_effects);

    private static readonly Lazy<AudioComponent[]> s_effectComponents = new(() =>
    [
        .. UiSounds.All.Concat(RewardSounds.All).Concat(TalkSounds.All).Concat(Ambience.Steps).Select(design => ToComponent(design, design.IsFanfare ? s_fanfares : s_effects)),
        .. CombatSounds.All.Select(design => ToComponent(design, design.Name == CombatSounds.Explosion ? s_blasts : s_weapons)),
        .. RotlingSounds.All.Select(design => ToComponent(design, s_rotlings)),
    ]);

    private static readonly Lazy<Piece[]> s_pieces = new(() => [.. Pieces]);
    private static readonly Lazy<AudioComponent[]> s_musicComponents = new(() => [.. s_pieces.Value.Select(ToComponent)]);
    private static readonly Lazy<AudioComponent[]> s_ambienceComponents = new(() =>
        [.. Ambience.All.SelectMany(place => place.Sounds).Distinct().Select(design => ToComponent(design, s_ambience))]);

    public static IEnumerable<Piece> Pieces =>
    [
        ThemeMusic.Ashmere(), MapMusic.Shore(), MapMusic.Reeds(), MapMusic.Lamps(),
        FightMusic.SideStreet(), FightMusic.BackToBack(), FightMusic.Nest(), FightMusic.Undertow(), FightMusic.Toll(), FightMusic.Barricade(),
    ];

    public static AudioEventHolder Events() => new()
    {
        Events =
        [
            .. s_effectComponents.Value.Concat(s_musicComponents.Value).Select(component => Event(component.DefinitionID!, component)),
            .. Ambience.All.Select(place => Event(place.Event,
            [
                .. s_ambienceComponents.Value.Where(component => Array.Exists(place.Sounds, sound => sound.Name == component.DefinitionID))
            ])),
        ],
    };

    public static AudioComponentHolder Components()
    {
        if (!World.Current.Use<SoundOutput>().Unheard)
            new Thread(MakeSounds) { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = "Sounds" }.Start();
        return new AudioComponentHolder { Components = [.. s_effectComponents.Value, .. s_musicComponents.Value, .. s_ambienceComponents.Value] };
    }

    public static RuntimeParameterHolder Parameters() => new();

    public static MusicTrackHolder Tracks() => new() { Tracks = [.. s_pieces.Value.Select(piece => piece.ToTrack(s_score)).OfType<MusicTrackDefinition>()] };

    public static AudioConfigurationData Configuration() => new()
    {
        AudioMixer = new SoundMixer
        {
            Groups = [s_music, s_score, s_effects, s_fanfares, s_ambience, s_weapons, s_rotlings, s_blasts],
            Parameters = { ["MusicVolume"] = s_music, ["SfxVolume"] = s_effects },
            Snapshots =
            [
                new("Default", new() { [s_score] = 0, [s_ambience] = 0 }),
                // A hushling is near: only what the player does is heard.
                new("Hush", new() { [s_score] = SoundGroup.Silence, [s_ambience] = SoundGroup.Silence }),
            ],
            Courtesies = [new(s_score, s_fanfares, Decibels: 12, Seconds: 2.5f), new(s_score, s_blasts, Decibels: 4, Seconds: 0.15f)],
        },
        DefaultAudioMixerGroup = s_effects,
        DefaultOneShotMixerGroup = s_effects,
        DefaultLoopingMixerGroup = s_effects,
        DefaultMusicAudioMixerGroup = s_score,
        OneShotAudioSourcePoolSize = 24,
        // Fights take place between 2 and 21 m: who is near is heard to be near.
        AudioSourceSettings = new(0, 40, SoundRolloff.Logarithmic, 4, 25),
    };

    /// <summary>
    /// While the first screens come up, so that no first click waits for its sound. All others have time: the start needs
    /// the processor itself.
    /// </summary>
    private static void MakeSounds()
    {
        foreach (var clip in s_effectComponents.Value.Take(UiSounds.All.Length).SelectMany(component => component.Clips))
            _ = clip.Samples;
        foreach (var clip in s_effectComponents.Value.Where(component => !component.DynamicUnload).SelectMany(component => component.Clips).Where(clip => !clip.Loaded))
        {
            Thread.Sleep(100);
            _ = clip.Samples;
        }
    }

    private static AudioEvent Event(string name, params ReadOnlySpan<AudioComponent> components)
    {
        var audioEvent = new AudioEvent { DefinitionID = name };
        foreach (var component in components)
            audioEvent.Components.Add(new AudioComponentReference(component.GuidHash));
        return audioEvent;
    }

    private static AudioComponent ToComponent(Piece piece)
    {
        // On the map, a walk has several pieces with a rest before each, in which one hears the place. In fights one piece goes on.
        bool isForWalks = piece.Name.StartsWith("Music/Map", StringComparison.Ordinal), isForFights = piece.Beats.Length > 0;
        return new()
        {
            DefinitionID = piece.Name,
            Clip = piece.ToClip(repeats: !isForWalks),
            Volume = piece.Volume,
            Loop = !isForWalks,
            Delay = isForWalks ? 5 : piece.Delay,
            FadeIn = 1.5f,
            FadeOut = isForFights ? 0.7f : 2,
            Priority = 0,
            OverrideMixerGroup = s_score,
            // Half an hour of music would fill 300 MB.
            DynamicUnload = true,
        };
    }

    private static AudioComponent ToComponent(SoundDesign design, SoundGroup group)
    {
        var component = design.ToComponent();
        component.OverrideMixerGroup = group;
        return component;
    }
}
