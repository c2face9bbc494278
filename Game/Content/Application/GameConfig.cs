/*
 * Maps a flat JSON object to the public fields marked with JsonName and back, using one table
 * built by reflection. FromJson starts from a record with default values and lets Read overwrite
 * one field per known member; ToJson walks the same table. ReadDefault and ReadRemote find the
 * text in different places and end in FromJson. They only return a record: putting it into
 * Current, the shared instance, is left to the caller.
 */
using System.Globalization;
using System.Reflection;
using System.Text.Json;

namespace Game.Content;

/// <summary>The few start-up values that can change without a new client. Stored as JSON whose values are all strings.</summary>
public sealed class GameConfig
{
    public const string FileName = "config.txt";
    public const string DefaultPath = "assets/resources/" + FileName;

    /// <summary>
    /// GetFields returns public fields only, so a marked private field would be neither read nor
    /// written. Two fields with the same name would make ToDictionary throw while the type
    /// initializes, and the class could not be used.
    /// </summary>
    private static readonly Dictionary<string, FieldInfo> FieldsByJsonName = typeof(GameConfig).GetFields()
        .Where(field => field.IsDefined(typeof(JsonNameAttribute)))
        .ToDictionary(field => field.GetCustomAttribute<JsonNameAttribute>()!.Id);

    /// <summary>The version of the downloadable content.</summary>
    [JsonName("bundle_version")] public int bundleVersion;
    /// <summary>
    /// An initializer here is the value that stays when the text lacks the member or holds no valid
    /// number for it.
    /// </summary>
    [JsonName("analytics_heart_beat")] public int analyticsHeartBeat = 30;
    [JsonName("analytics_resources_event_time")] public int analyticsResourcesEventTime = 300;
    [JsonName("can_quit")] public bool canQuit = true;
    [JsonName("can_quit_lc")] public string quitLanguageCodesStr = "";

    /// <summary>
    /// A reset installs a new object, so code that kept a reference to the former Current goes on
    /// seeing the old values.
    /// </summary>
    static GameConfig() => App.reset += () => Current = new GameConfig();

    public static GameConfig Current { get; set; } = new();

    /// <summary>
    /// Repeated spaces yield no empty entries: "en  de" gives two codes.
    /// </summary>
    public IReadOnlyList<string> quitLanguageCodes => quitLanguageCodesStr.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The copy that came with the client, or a fresh record.</summary>
    public static GameConfig ReadDefault()
    {
        if (Assets.BuiltIn<TextAsset>(Path.GetFileNameWithoutExtension(FileName)) is { } file)
            return FromJson(file.text) ?? new GameConfig();

        KzLog.Error("Load default GameConfig faield");
        return new GameConfig();
    }

    /// <summary>
    /// Null has several causes: no bundle, no such text in it, or a text that FromJson rejects.
    /// </summary>
    public static GameConfig? ReadRemote() =>
        BundleManager.Instance.TryGetAssetBundle(BundleType.Config, out Bundle? bundle) ? FromAssetBundle(bundle) : null;

    public static GameConfig? FromAssetBundle(Bundle? assetBundle) =>
        assetBundle?.Load(DefaultPath, typeof(TextAsset)) is TextAsset file ? FromJson(file.text) : null;

    /// <summary>Null for a text that is no JSON object. A single bad value keeps its default.</summary>
    public static GameConfig? FromJson(string jsonString)
    {
        try
        {
            using var document = JsonDocument.Parse(jsonString);
            var config = new GameConfig();
            // A name that occurs twice is applied twice, so the later valid value wins. A root
            // that is no object, such as an array, throws InvalidOperationException here, hence
            // the second type in the catch.
            foreach (JsonProperty member in document.RootElement.EnumerateObject())
                config.Read(member);
            return config;
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            KzLog.Error("GameConfig Exception: " + error.Message + error.StackTrace);
            return null;
        }
    }

    public static void DeleteRemote() => SideFile.DeleteWith($"{App.savePath}/{BundleManager.GetBundleData(BundleType.Config)!.Name}");

    /// <summary>
    /// Read accepts only strings and compares with lower-case "true", so flags are spelled out by
    /// hand; Convert would give "True", which Read takes as false.
    /// </summary>
    public string ToJson() => JsonSerializer.Serialize(
        FieldsByJsonName.ToDictionary(entry => entry.Key, entry => entry.Value.GetValue(this) switch
        {
            bool flag => flag ? "true" : "false",
            var value => Convert.ToString(value, CultureInfo.InvariantCulture),
        }),
        new JsonSerializerOptions { WriteIndented = true, IndentCharacter = '\t', IndentSize = 1, NewLine = "\r\n" });

    private void Read(JsonProperty member)
    {
        // Names match by exact case, and unknown ones are skipped without a log entry.
        if (!FieldsByJsonName.TryGetValue(member.Name, out FieldInfo? field))
            return;

        if (member.Value.ValueKind != JsonValueKind.String)
        {
            KzLog.Error("Unexpected type: " + member.Value.ValueKind);
            return;
        }

        string text = member.Value.GetString()!;
        // The type of the field's present value picks the conversion. With 30 in an int field,
        // "45" stores 45 and "abc" keeps 30. A flag has no such fallback: anything except "true"
        // stores false. A field of another type, such as float, needs its own case, because
        // SetValue would refuse the raw string.
        field.SetValue(this, field.GetValue(this) switch
        {
            int old => int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : old,
            bool => text == "true",
            _ => text,
        });
    }

    /// <summary>The name under which a field is stored.</summary>
    [AttributeUsage(AttributeTargets.Field)]
    public sealed class JsonNameAttribute(string identifier) : Attribute
    {
        public string Id { get; } = identifier;
    }
}
