namespace Ashmere.Tests;

using System.Diagnostics;

public sealed class DataFolderTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task A_second_game_in_the_same_folder_says_why_it_does_not_start()
    {
        Assert.Null(DataFolder.Take(_folder));
        var (code, text) = await Start(_folder);
        Assert.Equal(1, code);
        Assert.Equal($"Ashmere is already running with the folder {_folder}. For a second game choose another: --data FOLDER\n", text);
    }

    [Fact]
    public async Task A_folder_that_can_not_be_written_is_told_in_one_line()
    {
        var file = Path.Combine(_folder, "file");
        File.WriteAllText(file, "mine");
        var (code, text) = await Start(file);
        Assert.Equal(1, code);
        Assert.StartsWith($"Ashmere can't keep your game in {file}. ", text);
        Assert.Equal(text.Length - 1, text.IndexOf('\n'));
        Assert.Equal("mine", File.ReadAllText(file));
    }

    private static async Task<(int Code, string Errors)> Start(string folder)
    {
        var game = Path.Combine(AppContext.BaseDirectory, "Ashmere.dll");
        using var process = Process.Start(new ProcessStartInfo("dotnet", [game, "--data", folder]) { RedirectStandardError = true })!;
        var text = await process.StandardError.ReadToEndAsync(TestContext.Current.CancellationToken);
        await process.WaitForExitAsync(TestContext.Current.CancellationToken);
        return (process.ExitCode, text);
    }
}
