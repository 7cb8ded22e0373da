namespace Ashmere.Dialogue.Visual;

using Ashmere.Combat;
using Korvane.Sdk.Logging;
using Korvane.Sdk.UX.Globalization;

/// <summary>Who stands where. Scripts name places and people in any letter case.</summary>
public sealed class DialogueCharacterManager(SceneObject locations)
{
    /// <summary>Whoever plays, with the face that he has chosen.</summary>
    public const string You = "Player";

    private static readonly ILog s_log = LogManager.GetLogger<DialogueCharacterManager>();

    private readonly Dictionary<string, CharacterPlacement> _characterPlacements =
        locations.Transform.Children.ToDictionary(location => location.Owner.Name.Trim().ToLowerInvariant(), location => new CharacterPlacement(location));

    /// <summary>A frame routine that ends when somebody stands there in that pose.</summary>
    public IEnumerator Show(string characterId, string characterLocationId, byte characterPoseId)
    {
        var location = characterLocationId.ToLowerInvariant();
        if (!_characterPlacements.TryGetValue(location, out var placement))
        {
            s_log.Warn(() => $"[Dialogue] Location {location} could not be found.");
            yield break;
        }

        var role = characterId;
        if (role == You)
            characterId = FindPlayer();
        if (placement.CharacterId != characterId.ToLowerInvariant())
        {
            var catalogue = SpriteDefinitions.Instance;
            if (!catalogue.AssetsAvailableFor(characterId))
            {
                if (catalogue.RequiresAssetBundleDownloads(characterId))
                    yield return AssetBundleHelpers.RequestDownloadWithPopup(StoryManager.Instance.Pipeline!, false, $"Dialogue needs assets for {characterId}");
                yield return catalogue.LoadAssetBundlesFor(characterId);
            }

            if (!catalogue.TryToGetObject3D(characterId, out var template))
            {
                s_log.Warn(() => $"[Dialogue] Character {characterId} could not be found.");
                yield break;
            }

            if (template.Get<CombatActorView>() == null)
            {
                s_log.Warn(() => $"[Dialogue] Character {characterId} is not an actor.");
                yield break;
            }

            placement.Place(template, characterId);
            placement.Name = Localization.Instance.GetUnformattedText(role + ".Name");
        }

        placement.CharacterAnimationController?.SetInteger("photoboothIndex", characterPoseId);
    }

    /// <param name="id">Somebody, or a place.</param>
    public void Hide(string id)
    {
        id = id.ToLowerInvariant();
        foreach ((var location, var placement) in _characterPlacements)
        {
            if (location == id || placement.CharacterId == id)
                placement.Clear();
        }
    }

    /// <param name="name">As the players read it.</param>
    public bool IsAtRight(string name) => _characterPlacements.Values.Any(placement => placement.Name == name && placement.Position.X > 0);

    /// <summary>Texts call whoever plays "You". On the screen he has the name that he has given himself.</summary>
    /// <param name="actor">As the texts name him.</param>
    public static string NameOf(string actor) =>
        actor == Localization.Instance.GetUnformattedText(You + ".Name")
            && StoryManager.Instance.GlobalState?.PlayerInfoController?.GetOwnDiscoveryInfo() is { PlayerName: not null } own
            ? DiscoveryClientHelper.GetFilteredName(own, isSelf: true) : actor;

    public void Reset()
    {
        foreach (var placement in _characterPlacements.Values)
            placement.Clear();
    }

    private static string FindPlayer()
    {
        var face = PortraitInfo.DefaultHero;
        if (StoryManager.Instance.GlobalState?.PlayerInfoController is { } players)
            players.GetPortrait(players.Pipeline.PublicId, (portrait, _) => face = portrait.HeroId ?? face);
        return face;
    }

    private sealed class CharacterPlacement(Transform location)
    {
        private CombatActorView? _character;

        /// <summary>In small letters; empty when nobody is there.</summary>
        public string CharacterId { get; private set; } = "";

        public string Name { get; set; } = "";

        public Vector3 Position => location.Position;

        public Animator? CharacterAnimationController { get; private set; }

        public void Place(SceneObject template, string characterId)
        {
            Clear();
            var copy = World.Current.Copy(template);
            (copy.Transform.Position, copy.Transform.Rotation) = (location.Position, location.Rotation);
            _character = copy.Get<CombatActorView>()!;
            _character.PhotoboothInit(characterId);
            (_character as CombatHeroView)?.RemoveWeapon();
            (CharacterId, CharacterAnimationController) = (characterId.ToLowerInvariant(), copy.GetBelow<Animator>());
        }

        public void Clear()
        {
            _character.Alive()?.Owner.Destroy();
            (_character, CharacterId, Name, CharacterAnimationController) = (null, "", "", null);
        }
    }
}
