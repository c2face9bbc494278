/*
 * Holds three single texts for one episode id; name and title are both given a copy suffix while
 * the description is not, and the storage only passes its family's constants on.
 */
namespace Game.Data;

/// <summary>The texts of an episode.</summary>
public sealed class EpisodeText : IntKeyText<EpisodeText>
{
    [Serialize, FieldName("name", COPY)] private string m_name = "";
    [Serialize, FieldName("desc")] private string m_desc = "";
    [Serialize, FieldName("title", COPY)] private string m_title = "";

    public string Name => m_name;
    public string Desc => m_desc;
    public string Title => m_title;
}

/// <summary>The family of lines <c>episode_ID_FIELD_INDEX</c>.</summary>
public sealed class EpisodeTextStorage()
    : IntKeyTextStorage<EpisodeText>(StorageType.Episodes, "episodes.txt", "episode", "Episodes/");
