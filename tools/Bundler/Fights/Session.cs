namespace Bundler.Fights;

using System.Reflection;
using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;

/// <summary>Runs the game's commands on one player, without a backend.</summary>
internal sealed class Session
{
    private const string c_MainData = "BinaryMultipartGameDataMain";

    private readonly ModelManager _models;
    private readonly ModelCommandContext _context;

    public Session(Ged ged)
    {
        Ged = ged;
        var content = new ContentManager([new() { Type = c_MainData, Deserialize = (_, _) => ged }], null);
        content.ConsumeContent([], c_MainData, c_MainData);
        var (serializer, analytics) = (new JsonSerializer(), new ModelAnalyticsManager());
        _models = new ModelManager(serializer, () => new PlayerModel(), content, analytics, null);
        _context = new ModelCommandContext(Guid.Empty, content, analytics, _models, serializer)
        {
            VexoContext = DispatchProxy.Create<ICommandExecutionContext2, Nobody>(),
            Time = DateTimeOffset.Parse("2027-01-04Z").ToUnixTimeMilliseconds(),
        };
        analytics.Context = _context;
        _models.LoadPrimaryModel<IPrimaryModel>(null);
    }

    public Ged Ged { get; }

    public PlayerModel Player => (PlayerModel)_models.Primary;

    public long Time
    {
        get => _context.Time;
        set => _context.Time = value;
    }

    public T Create<T>() where T : class, IModel, new() => _models.Create<T>();

    public void Run(IModelCommand command) => command.Execute(_context);

    /// <summary>Stands in for the platform's services. A fight asks nothing of them.</summary>
    public class Nobody : DispatchProxy
    {
        protected override object? Invoke(MethodInfo? targetMethod, object?[]? args) =>
            targetMethod!.ReturnType is { IsInterface: true } service
                ? Create(service, typeof(Nobody))
                : targetMethod.ReturnType is { IsValueType: true } type && type != typeof(void) ? Activator.CreateInstance(type) : null;
    }
}
