/*
 * Records the session as one XML document while requests pass through the filter methods, and
 * leaves the requests unchanged. The constructor opens the root element, each filter method adds
 * one complete child element to it, and Dispose closes it. Setup has to run before CreateSession
 * and before any payload is written, because the options and the serializer are null until then.
 * All methods share one forward-only writer, so each must close just what it opened, and must
 * write an element's attributes before its text or child elements; otherwise the writer throws.
 */
namespace Korvane.Sdk.ModelFramework;

using System.Globalization;
using System.Text;
using System.Xml;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;
using Vexo.Sdk.Communication;

/// <summary>Writes every request of a session to an XML file for developers. The device token stays out of it.</summary>
public sealed class CommandPipelineRecorder : ICommandPipelineFilter, IDisposable
{
    internal const string PathPreference = "CommandPipeline_Recording_Path";
    internal const string EnabledPreference = "CommandPipeline_Recording_Enabled";

    private readonly XmlWriter _writer;
    private IPipelineOptions _options = null!;
    private ISerializer _serializer = null!;

    /// <summary>The recorder owns the stream. Without <see cref="Dispose"/> the file lacks its closing tag.</summary>
    public CommandPipelineRecorder(IGameEntryPoint game, Stream recordingOutput, long startTime)
    {
        _writer = XmlWriter.Create(recordingOutput, new XmlWriterSettings { Indent = true, CloseOutput = true });
        _writer.WriteStartElement("Recording");
        WriteAttribute("Time", startTime);
    }

    /// <summary>
    /// Null gives an empty text, so a model load without a checksum gets an empty attribute. The
    /// bytes 10 and 255 give "0aff".
    /// </summary>
    public static string ByteArrayToHex(byte[]? bytes) => bytes == null ? "" : Convert.ToHexStringLower(bytes);

    public void Setup(IPipelineOptions options)
    {
        _options = options;
        _serializer = options.Serializer;
    }

    /// <summary>
    /// Returns the token as it came, since the pipeline goes on with whatever a filter answers.
    /// There is no builder here, hence no Sequence or Time attribute.
    /// </summary>
    public byte[]? CreateSession(byte[]? deviceToken)
    {
        _writer.WriteStartElement("CreateSession");
        _writer.WriteStartElement("PipelineOptions");
        WriteAttribute("ServerEndPoint", _options.ServerEndpoint);
        WriteAttribute("ServerPort", _options.ServerPort);
        WriteAttribute("GameCode", _options.GameCode);
        WriteAttribute("GameVersion", _options.GameVersion);
        WriteAttribute("DeviceModel", _options.DeviceModel);
        WriteAttribute("DeviceOperatingSystem", _options.DeviceOperatingSystem);
        WriteElements("ExternalServiceName", _options.ExternalServiceNames);
        // Closes PipelineOptions only; EndRequest then closes CreateSession.
        _writer.WriteEndElement();
        EndRequest();
        return deviceToken;
    }

    public void FilterCommand(CommandBuilder builder)
    {
        StartRequest("Command", builder);
        WriteTypedJson(builder.CommandPayload);
        EndRequest();
    }

    public void FilterContentLoad(ContentLoadBuilder builder)
    {
        StartRequest("LoadContent", builder);
        // One element name serves both kinds of content load, and this attribute tells them apart
        // as "True" or "False".
        WriteAttribute("ClientOnly", builder.LoadType == PlatformCommand.LoadContentClientOnly);
        WriteAttribute("DefinitionType", builder.Request.Type);
        WriteAttribute("Path", builder.Request.Path);
        WriteAttribute("TransactionId", builder.TransactionId);
        EndRequest();
    }

    public void FilterModelLoad(ModelLoadBuilder builder)
    {
        StartRequest("LoadModel", builder);
        WriteAttribute("Id", builder.ModelId);
        WriteAttribute("Checksum", ByteArrayToHex(builder.Checksum));
        EndRequest();
    }

    public void FilterDiscovery(DiscoveryBuilder builder)
    {
        StartRequest("Discover", builder);
        WriteAttribute("QueryName", builder.QueryName);
        WriteAttribute("TypeName", builder.TypeName);
        // Has to come before the parameters: these become child elements, after which the writer
        // takes no more attributes.
        WriteDiscovery(builder.Request, builder.TransactionId);
        WriteElements("Parameter", builder.Parameters);
        EndRequest();
    }

    public void FilterGetDiscoverable(GetDiscoverableBuilder builder)
    {
        StartRequest("GetDiscoverable", builder);
        WriteDiscovery(builder.Request, builder.TransactionId);
        WriteElements("Id", builder.Ids);
        EndRequest();
    }

    /// <summary>
    /// A push from the backend has no sequence number or time of its own, so StartRequest can't
    /// serve here. Nothing is flushed either: the element may wait in the writer's buffer until the
    /// next request ends or Dispose runs.
    /// </summary>
    public void FilterIncomingSharedModel(ModelWrapper model)
    {
        _writer.WriteStartElement("IncomingSharedModel");
        WriteAttribute("Id", model.Id);
        WriteTypedJson(model.Payload);
        _writer.WriteEndElement();
    }

    /// <summary>
    /// Expects only the root element to be open. Disposing of the writer then flushes it and closes
    /// the stream.
    /// </summary>
    public void Dispose()
    {
        _writer.WriteEndElement();
        _writer.Dispose();
    }

    /// <summary>
    /// Leaves the element open so that the caller can add attributes and content. Each call needs a
    /// matching EndRequest, or later requests end up nested in this one.
    /// </summary>
    private void StartRequest(string name, CommandPipelineBuilderBase builder)
    {
        _writer.WriteStartElement(name);
        WriteAttribute("Sequence", builder.SequenceNumber);
        WriteAttribute("Time", builder.Time);
    }

    private void EndRequest()
    {
        _writer.WriteEndElement();
        // Hands each finished request to the stream at once, so that a game that crashes leaves
        // the requests before the crash in the recording.
        _writer.Flush();
    }

    private void WriteDiscovery(ContentRequest request, Guid transactionId)
    {
        WriteAttribute("DiscoveryType", request.Type);
        WriteAttribute("DiscoveryPath", request.Path);
        WriteAttribute("TransactionId", transactionId);
    }

    /// <summary>Names the object's type and writes its JSON. An empty snapshot has neither.</summary>
    private void WriteTypedJson(byte[] data)
    {
        if (data.Length == 0)
            return;

        // A type that can't be named gives an empty attribute. It must precede the CDATA, which
        // ends the element's attributes.
        WriteAttribute("Type", _serializer.ExtractType(data)?.FullName);
        _writer.WriteCData(Encoding.UTF8.GetString(_serializer.ExtractPayload(data)));
    }

    /// <summary>
    /// Null becomes an empty attribute rather than a missing one. The invariant culture keeps
    /// numbers alike on every device.
    /// </summary>
    private void WriteAttribute(string name, object? value) =>
        _writer.WriteAttributeString(name, Convert.ToString(value, CultureInfo.InvariantCulture));

    /// <summary>
    /// Writes one element per value, all with the same name and in the array's order; an empty
    /// array writes nothing.
    /// </summary>
    private void WriteElements(string name, string[] values)
    {
        foreach (var value in values)
            _writer.WriteElementString(name, value);
    }
}
