using System.Reflection;
using System.Security.Cryptography;

namespace Game.Data;

/// <summary>
/// The configuration as <c>Content/remote/</c> spells it, over the defaults of the code. The server hands it out,
/// and the client plays with its own copy until a server has answered.
/// </summary>
public sealed class RemoteContent
{
    /// <summary>Below <c>Content/</c> for the sources, and among the built-in resources for what they are compiled to.</summary>
    public const string FOLDER = "remote/";

    private static readonly PropertyInfo[] s_sections =
    [
        .. typeof(GeneralData).GetProperties().Where(property => property.IsDefined(typeof(MemberAttribute))
            && property.PropertyType is { IsClass: true, IsGenericType: false, IsArray: false }),
    ];

    public GeneralData General { get; } = new();
    public ArenaConfig Arena { get; } = new();
    public TitanConfig Titan { get; } = new();
    public ClientConfig Client { get; } = new();
    public Calendar Calendar { get; } = new();

    /// <summary>What a file may fill, by the file's name: the five roots, then each section of the general data.</summary>
    public IEnumerable<(string Name, object Record)> Sections =>
        new object[] { General, Arena, Titan, Client, Calendar }.Select(root => (root.GetType().Name, root))
            .Concat(s_sections.Select(section => (section.Name, section.GetValue(General)!)));

    /// <summary>Reads the built-in copy. Its revision changes with the files and with the code, which holds the defaults.</summary>
    public static RemoteContent Load(ContentReport? report = null)
    {
        var content = new RemoteContent();
        using var digest = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        digest.AppendData(typeof(RemoteContent).Module.ModuleVersionId.ToByteArray());
        foreach ((string name, object record) in content.Sections)
        {
            if (Assets.BuiltIn<TextAsset>(FOLDER + name) is not { } file)
                continue;

            digest.AppendData(file.bytes);
            new DataReader(new Place($"Content/{FOLDER}{name}"), report ?? new ContentReport())
                .Fill(record, DataReader.ParseJson(file.bytes), "type");
        }

        int revision = BitConverter.ToInt32(digest.GetHashAndReset()) & int.MaxValue;
        content.General.Revision = content.Arena.Revision = content.Titan.Revision = revision;
        return content;
    }

    /// <summary>Puts the calendar's seasons and events into the records. Call it once, since it uses up what the files say.</summary>
    /// <param name="time">Unix seconds; only their day counts.</param>
    public RemoteContent Date(int time)
    {
        Calendar.Apply(this, time);
        General.Revision = (General.Revision + time / DailyTimeLimit.SECONDS_IN_DAY) & int.MaxValue;
        return this;
    }

    /// <summary>Puts the three records in force, except where the server's is already.</summary>
    public void Install()
    {
        GeneralData.Current = Choose(GeneralData.Current, General);
        ArenaConfig.Current = Choose(ArenaConfig.Current, Arena);
        TitanConfig.Current = Choose(TitanConfig.Current, Titan);
    }

    private static T Choose<T>(T current, T builtIn) where T : class, IVersioned =>
        VersionedCacheBase<T>.Holds(current) ? current : builtIn;
}
