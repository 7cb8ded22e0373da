/*
 * Records one session through a CommandPipelineRecorder added as a pipeline filter, then parses
 * the XML it wrote. The filter is added before Setup and Begin so that the first requests are
 * recorded too, and the pipeline is disposed before the output is read.
 */
namespace Korvane.Sdk.Client.Tests.Backend;

using System.Text;
using System.Xml.Linq;
using Korvane.Sdk.Client.Tests.Backend.Fixtures;
using Korvane.Sdk.ModelFramework;

public sealed class CommandPipelineRecorderTests
{
    [Fact]
    public void A_recording_holds_all_requests_and_no_credential()
    {
        using var session = new OnlineSession();
        var output = new MemoryStream();
        session.Pipeline.AddFilter(new CommandPipelineRecorder(new DiaryGame(), output, 5));
        session.Pipeline.Setup(new ClientPipelineOptions("diary", "1", "localhost", 443, "play", new Serializers.JsonSerializer()).WithExternalService("Adjust"));
        session.Begin();
        session.Write("a ]]> b");
        session.Pipeline.LoadContent("Poem", "1", null);
        session.Pipeline.Discover<Note>("ByText", ["x"], _ => { });
        session.Pipeline.GetDiscoverable<Note>(["7"], _ => { });
        session.Pipeline.Dispose();

        // ToArray works even on a closed MemoryStream.
        var text = Encoding.UTF8.GetString(output.ToArray());
        // The XML parser rejects a byte order mark at the start of a string, so it is trimmed.
        var root = XDocument.Parse(text.Trim('\uFEFF')).Root!;
        // Elements follow the order of the calls; the first two come from Begin.
        Assert.Equal(["CreateSession", "LoadModel", "Command", "LoadContent", "Discover", "GetDiscoverable"],
            root.Elements().Select(element => element.Name.LocalName));
        Assert.Equal("5", root.Attribute("Time")!.Value);
        Assert.Equal("Adjust", root.Element("CreateSession")!.Element("PipelineOptions")!.Element("ExternalServiceName")!.Value);
        Assert.Equal(typeof(WriteLine).FullName, root.Element("Command")!.Attribute("Type")!.Value);
        // The text contains the mark that ends a CDATA section. Value joins neighbouring text
        // nodes, so the check holds however the recorder splits it.
        Assert.Equal("""{"Text":"a ]]> b"}""", root.Element("Command")!.Value);
        Assert.Equal("True", root.Element("LoadContent")!.Attribute("ClientOnly")!.Value);
        Assert.Equal("x", root.Element("Discover")!.Element("Parameter")!.Value);
        Assert.DoesNotContain("AQI=", text);
        // 10 must keep its leading zero, and the digits are lower case.
        Assert.Equal("0aff", CommandPipelineRecorder.ByteArrayToHex([10, 255]));
    }
}
