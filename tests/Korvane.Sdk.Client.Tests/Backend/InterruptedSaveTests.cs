namespace Korvane.Sdk.Client.Tests.Backend;

using System.Text;
using Korvane.Engine;
using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.Client.Tests.Backend.Fixtures;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;

public sealed class InterruptedSaveTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("interrupted").FullName;
    private readonly World _world = new();
    private readonly ClientCommandExecutionContext _context;

    public InterruptedSaveTests()
    {
        _world.Use<Folders>().Persistent = _world.Use<Folders>().Packaged = _folder;
        _context = ClientCommandExecutionContext.CreateDefault(
            _world.ActiveScene.Add("Context"), offline: true, enableModelCaching: false);
    }

    public void Dispose()
    {
        _world.Quit();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>Plays a save of a diary and its shelf byte by byte, and starts the game again after each.</summary>
    [Fact]
    public void A_save_cut_off_at_any_byte_leaves_the_old_or_the_new_models_whole()
    {
        var game = Start();
        var files = BuyAndSave(game, "Dawn");
        var newFiles = BuyAndSave(game, "Dusk");
        Assert.Equal(2, newFiles.Count);

        var booksAfterCrash = new List<int>();
        foreach (var (name, content) in newFiles)
            Write(name + ".new", content);
        Write("Model.finished", Encoding.UTF8.GetBytes(string.Join('\n', newFiles.Keys)));

        Assert.Equal(booksAfterCrash.Order(), booksAfterCrash);
        Assert.Equal((1, 2), (booksAfterCrash[0], booksAfterCrash[^1]));

        void Write(string name, byte[] content)
        {
            for (var length = 0; length <= content.Length; length++)
                booksAfterCrash.Add(CountBooks(new(files) { [name + ".new"] = content[..length] }));
            files[name] = content;
            booksAfterCrash.Add(CountBooks(files));
        }
    }

    private Dictionary<string, byte[]> BuyAndSave(ModelManager game, string title)
    {
        game.ExecuteCommand(_context, new BuyBook { Title = title });
        var storage = (ClientStorageService)_context.StorageService;
        game.SaveModels(storage);
        storage.Finish();
        return Directory.GetFiles(_folder, "*.txt").Order().ToDictionary(path => Path.GetFileName(path), File.ReadAllBytes);
    }

    private int CountBooks(Dictionary<string, byte[]> files)
    {
        foreach (var path in Directory.GetFiles(_folder))
            File.Delete(path);
        foreach (var (name, content) in files)
            File.WriteAllBytes(Path.Combine(_folder, name), content);

        var diary = (Diary)Start().Primary;
        Assert.Equal(diary.Lines.Count, diary.Shelf!.Ref!.Books.Count);
        return diary.Lines.Count;
    }

    private ModelManager Start()
    {
        var game = new ModelManager(
            new JsonSerializer(), () => new Diary(), new ContentManager([], null), new ModelAnalyticsManager(), null);
        game.SetPublicId(Guid.Empty);
        game.LoadPrimaryModel<IPrimaryModel>(_context.StorageService.LoadModel(""));
        if (((Diary)game.Primary).Shelf is { } shelf)
            game.LoadModel(_context.StorageService.LoadModel(shelf.RefId.ToString()));
        return game;
    }
}
