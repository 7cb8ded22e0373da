using System.Security.Cryptography;
using System.Text;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;

namespace Korvane.Sdk.Client.Tests.Backend;

public sealed class ClientStorageServiceTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("storage").FullName;
    private readonly ClientStorageService _storage = new(new ClientLoggingService("Test"), enableModelCaching: true);

    public ClientStorageServiceTests() => new World().Use<Folders>().Persistent = _folder;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Models_are_kept_by_id_and_offered_by_checksum()
    {
        Assert.Empty(_storage.LoadModel(""));
        Assert.Null(_storage.GetModelChecksum(""));
        _storage.SaveModel("primary"u8.ToArray());
        _storage.SaveModel("42", "shop"u8.ToArray());

        Assert.Equal("primary"u8, _storage.LoadModel(""));
        Assert.Equal("shop", File.ReadAllText(Path.Combine(_folder, "Model42.txt")));
        Assert.Equal(MD5.HashData("primary"u8), _storage.GetModelChecksum(""));
        Assert.Null(new ClientStorageService(new ClientLoggingService("Test"), false).GetModelChecksum(""));

        _storage.DeleteModel("42");
        ClientStorageService.ClearClientStorage();
        ClientStorageService.ClearClientStorage();
        Assert.Empty(Directory.GetFiles(_folder));
    }

    /// <summary>A save writes these files in this order; the game may end after each of them.</summary>
    [Theory]
    [InlineData("old", "Model.txt.new=ne")]
    [InlineData("old", "Model.txt.new=new", "Model42.txt.new=new")]
    [InlineData("old", "Model.txt.new=new", "Model42.txt.new=new", "Model.finished.new=Model.t")]
    [InlineData("new", "Model.txt.new=new", "Model42.txt.new=new", "Model.finished=Model.txt\nModel42.txt")]
    [InlineData("new", "Model.txt=new", "Model42.txt.new=new", "Model.finished=Model.txt\nModel42.txt")]
    [InlineData("new", "Model.txt=new", "Model42.txt=new", "Model.finished=Model.txt\nModel42.txt")]
    public void Models_that_belong_together_are_all_old_or_all_new(string expected, params string[] filesAtTheEnd)
    {
        _storage.SaveModels([new("", "old"u8.ToArray()), new("42", "old"u8.ToArray())]);
        foreach (var file in filesAtTheEnd)
            File.WriteAllText(Path.Combine(_folder, file.Split('=')[0]), file.Split('=')[1]);

        Assert.Equal(MD5.HashData(Encoding.UTF8.GetBytes(expected)), _storage.GetModelChecksum(""));
        Assert.Equal(expected, Encoding.UTF8.GetString(_storage.LoadModel("")));
        Assert.Equal(expected, Encoding.UTF8.GetString(_storage.LoadModel("42")));

        _storage.SaveModel("next"u8.ToArray());
        Assert.Equal("next", Encoding.UTF8.GetString(_storage.LoadModel("")));
    }

    [Fact]
    public void A_save_that_fails_says_so_and_changes_nothing()
    {
        _storage.SaveModel("old"u8.ToArray());
        Directory.CreateDirectory(Path.Combine(_folder, "Model42.txt.new"));

        Assert.ThrowsAny<SystemException>(() => _storage.SaveModels([new("", "new"u8.ToArray()), new("42", [1])]));
        Assert.Equal("old", Encoding.UTF8.GetString(_storage.LoadModel("")));
    }
}
