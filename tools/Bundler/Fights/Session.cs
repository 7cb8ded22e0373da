namespace Bundler.Fights;

using System.Reflection;
using Ashmere.Model;
using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;

/// <summary>Runs the game's commands on one player, without a backend.</summary>
internal sealed class Session
{
    private const string MainData = "BinaryMultipartGameDataMain";

    private readonly ModelManager _models;
    private readonly ICommandExecutionContext2 _platform = DispatchProxy.Create<ICommandExecutionContext2, Nobody>();
    private long _herdTime;

    public Session(Ged ged)
    {
        Ged = ged;
        var content = new ContentManager([new() { Type = MainData, Deserialize = (_, _) => ged }], null);
        content.ConsumeContent([], MainData, MainData);
        _models = new ModelManager(new JsonSerializer(), () => new PlayerModel(), content, new ModelAnalyticsManager(), null);
        _models.SetPublicId(Guid.Empty);
        _models.LoadPrimaryModel<IPrimaryModel>(null);
        Time = DateTimeOffset.Parse("2027-01-04Z").ToUnixTimeMilliseconds();
    }

    /// <summary>Raised after each command, with the command as it travels to the backend.</summary>
    public event Action<byte[]>? CommandExecuted;

    public Ged Ged { get; }

    public PlayerModel Player => (PlayerModel)_models.Primary;

    public long Time
    {
        get => _platform.Time;
        set => ((Nobody)_platform).Time = value;
    }

    /// <summary>The clock of the fight, which stands still in a pause.</summary>
    public long FightTime => Time - (Player.Combat?.PauseDuration ?? 0);

    public T Create<T>() where T : class, IModel, new() => _models.Create<T>();

    public void Run(IModelCommand command)
    {
        var bytes = _models.ExecuteCommand(_platform, command);
        CommandExecuted?.Invoke(bytes);
    }

    /// <summary>Runs a command as the backend gets it.</summary>
    public void Run(byte[] command) => _models.ExecuteCommand(_platform, command, allowTrusted: false);

    /// <summary>Lets herds lose their calm up to now, as the scene does between commands.</summary>
    public void UpdateHerds()
    {
        if (_herdTime == FightTime || Player.Combat is not { FirstShotTime: > 0, Paused: false } combat)
            return;
        _herdTime = FightTime;
        AggroHelpers.UpdateHerds(combat, FightTime - combat.FirstShotTime);
    }

    /// <summary>Stands in for the platform. A fight asks nothing of it but the time.</summary>
    public class Nobody : DispatchProxy
    {
        public long Time { get; set; }

        protected override object? Invoke(MethodInfo? targetMethod, object?[]? args) =>
            targetMethod!.Name == "get_Time" ? Time
            : targetMethod.ReturnType is { IsInterface: true } service ? Create(service, typeof(Nobody))
            : targetMethod.ReturnType is { IsValueType: true } type && type != typeof(void) ? Activator.CreateInstance(type)
            : null;
    }
}
