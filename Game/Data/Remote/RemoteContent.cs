using System.Reflection;
using System.Text.Json;

namespace Game.Data;

/// <summary>
/// The configuration as <c>Content/remote/</c> spells it, over the defaults of the code. The server publishes it,
/// and the client plays with its own copy until a server has answered.
/// </summary>
public sealed class RemoteContent
{
    /// <summary>Below <c>Content/</c> for the sources, and among the built-in resources for what they are compiled to.</summary>
    public const string FOLDER = "remote/";

    private static readonly PropertyInfo[] s_sections =
    [
        .. typeof(GeneralData).GetProperties()
            .Where(property => property.IsDefined(typeof(MemberAttribute)) && property.PropertyType.IsClass),
    ];

    private readonly Dictionary<string, JsonElement> m_sources;

    private RemoteContent(Dictionary<string, JsonElement> sources, ContentReport? report)
    {
        m_sources = sources;
        foreach ((string name, object record) in Sections)
        {
            if (sources.TryGetValue(name, out JsonElement json))
                new DataReader(new Place($"Content/{FOLDER}{name}"), report ?? new ContentReport()).Fill(record, json, "type");
        }
    }

    /// <summary>The defaults of the code.</summary>
    public RemoteContent() : this([], null)
    {
    }

    public GeneralData General { get; } = new();
    public ArenaConfig Arena { get; } = new();
    public TitanConfig Titan { get; } = new();
    public ClientConfig Client { get; } = new();
    public Calendar Calendar { get; } = new();
    public ServerMail ServerMail { get; } = new();

    /// <summary>
    /// What a file may fill, by the file's name: the six roots, then each section of the general data. A section that is
    /// a list belongs to the general data itself.
    /// </summary>
    public IEnumerable<(string Name, object Record)> Sections =>
        new object[] { General, Arena, Titan, Client, Calendar, ServerMail }.Select(root => (root.GetType().Name, root))
            .Concat(s_sections.Select(section => (section.Name, IsList(section.PropertyType) ? General : section.GetValue(General)!)));

    /// <summary>False in a fresh copy of the project.</summary>
    public static bool IsBuilt => Assets.BuiltIn<TextAsset>(FOLDER + nameof(ClientConfig)) != null;

    /// <summary>Reads the built-in copy.</summary>
    public static RemoteContent Load(ContentReport? report = null)
    {
        var sources = new Dictionary<string, JsonElement>();
        foreach ((string name, _) in new RemoteContent().Sections)
        {
            if (Assets.BuiltIn<TextAsset>(FOLDER + name) is { } file)
                sources[name] = DataReader.ParseJson(file.bytes);
        }

        return new RemoteContent(sources, report);
    }

    /// <summary>The same files, read into new records. Unlike <see cref="Load"/> it asks for no assets, so any thread may do it.</summary>
    public RemoteContent ReadAgain() => new(m_sources, null);

    /// <summary>Puts the calendar's seasons and events into the records. Call it once, since it uses up what the files say.</summary>
    /// <param name="time">Unix seconds; only their day counts.</param>
    public RemoteContent Date(int time)
    {
        General.ContainersData?.RepeatCurrent();
        Calendar.Apply(this, time);
        return this;
    }

    /// <summary>Puts the three records in force, except where the server's is already.</summary>
    public void Install()
    {
        // The files leave out which difficulty a row is. What a server sends is completed as it arrives.
        General.ChallengeStorage.List.ForEach(challenge => challenge.Validate());
        GeneralData.Current = Choose(GeneralData.Current, General);
        ArenaConfig.Current = Choose(ArenaConfig.Current, Arena);
        TitanConfig.Current = Choose(TitanConfig.Current, Titan);
    }

    private static T Choose<T>(T current, T builtIn) where T : class, IVersioned =>
        VersionedCacheBase<T>.Holds(current) ? current : builtIn;

    private static bool IsList(Type type) => Fields.ElementOf(type) != null;
}
