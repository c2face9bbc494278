/*
 * Finds the types whose names end in ServiceProxy by reflection and calls their public methods, to
 * catch one that names a wrong operation or mixes up its parameters. Distinct supplies arguments
 * that differ by position, and RecordingChannel notes what would have been sent. The address and
 * the bytes are then compared with what the method's name and arguments demand. Deviations are
 * collected, so that one run shows them all.
 */
using System.Reflection;

namespace Tests;

[Category("Guard")]
public sealed class ProxyTests : EngineTest
{
    /// <summary>Most methods of a proxy begin as a copy of their neighbour, and the server can't tell one number from another.</summary>
    [Test]
    public void EachMethodCallsTheOperationOfItsNameWithItsParametersInTheirOrder()
    {
        var core = GameCore.Create();
        core.Session = new LogicSession { SessionData = new SessionData { Id = [1] } };
        RecordingChannel channel = core.Add<RecordingChannel>();
        List<string> wrong = [];
        foreach (MethodInfo method in typeof(ServiceCall).Assembly.GetTypes().Where(type => type.Name.EndsWith("ServiceProxy"))
            .SelectMany(type => type.GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly))
            .Where(method => !method.IsSpecialName))
        {
            Type proxy = method.DeclaringType!;
            // The callback has to be the last parameter: it is cut off below, as it is not sent.
            object?[] arguments = [.. method.GetParameters().Select(Distinct)];
            method.Invoke(Activator.CreateInstance(proxy), arguments);

            using BinaryWriter given = RequestBody.Frame(arguments[..^1]);
            // InfoServiceProxy.Ping, for example, has to call "/InfoService/Ping".
            if (channel.Address != $"/{proxy.Name.Replace("Proxy", "")}/{method.Name}")
                wrong.Add($"{proxy.Name}.{method.Name} calls {channel.Address}");
            if (!channel.Parameters.SequenceEqual(((MemoryStream)given.BaseStream).ToArray()))
                wrong.Add($"{proxy.Name}.{method.Name} sends other parameters than it is given");
        }

        Assert.That(wrong, Is.Empty, "See Game/Net/Proxies");
    }

    /// <summary>Null for the callback and for records.</summary>
    private static object? Distinct(ParameterInfo parameter)
    {
        // Counting from 1 keeps zero out. An enum in first place becomes 1, an array in second
        // place two bytes long and an int in third place 3, so swapped numbers change the bytes.
        // Enums are tested first because they are convertible too, but Convert.ChangeType can't
        // make one from an int.
        int number = parameter.Position + 1;
        return parameter.ParameterType switch
        {
            { IsEnum: true } type => Enum.ToObject(type, number),
            { IsArray: true } => new byte[number],
            var type => type.IsAssignableTo(typeof(IConvertible)) ? Convert.ChangeType(number, type) : null,
        };
    }

    /// <summary>Notes the last call and sends nothing.</summary>
    private sealed class RecordingChannel : RemoteWebService
    {
        public string Address { get; private set; } = "";
        public byte[] Parameters { get; private set; } = [];

        protected override TransferResponse CreateResponse(TransferRequest request)
        {
            // The body goes on after the parameters, and this header tells how many bytes belong
            // to them.
            string length = request.Headers.Find(header => header.Name == SharedConsts.HEADER_DATA_LENGTH).Value;
            Address = request.Address!.AbsolutePath;
            Parameters = request.Body[..int.Parse(length)].ToArray();
            return new FleetwebResponse(new TransferRequest(""));
        }

        /// <summary>
        /// Empty, so that the frame work of the base class doesn't run.
        /// </summary>
        protected override void OnFrame()
        {
        }
    }
}
