/*
 * Turns lines of the lists under ui/quest-icons into SVG files of one icon, or of two with the
 * second small at the lower right. Run looks the icons up by name and reports a bad line without
 * stopping at it; Draw sets what Content takes out of them into a new frame.
 */
namespace Builder;

/// <summary>Puts the pictures of quests together from the interface's icons, as <c>icons.txt</c> says.</summary>
public sealed class QuestIconStep : IBuildStep
{
    public void Run(ContentBuild build)
    {
        // Two icons with the same name would throw here.
        var icons = build.Files("ui/atlases/icons", ".svg").ToDictionary(file => file.Name, file => file.Text);
        foreach (SourceFile list in build.Take("ui/quest-icons", ".txt"))
        {
            // Numbered before blank lines and # comments drop out, so index + 1 is the line in the
            // file.
            foreach ((int index, string line) in list.Text.Split('\n').Index().Where(entry => entry.Item.Trim() is [not '#', ..]))
            {
                string[] words = [.. ValueParser.Words(line)];
                if (words is not [var name, var icon, ..] || words.Length > 3)
                    build.Report.Error(list.At(index + 1), "a picture needs a name and one icon or two");
                else if (words[1..].FirstOrDefault(word => !icons.ContainsKey(word)) is { } unknown)
                    build.Report.Error(list.At(index + 1), $"there is no icon \"{unknown}\"{ContentReport.Suggest(unknown, icons.Keys)}");
                else
                    build.Emit($"ui/textures/questicones/{name}.svg",
                        Draw(icons[icon], words is [_, _, var sign] ? icons[sign] : null), list);
            }
        }
    }

    /// <summary>Around the small icon the large one is cut away.</summary>
    private static string Draw(string icon, string? sign) => $"""
        <svg xmlns="http://www.w3.org/2000/svg" width="128" height="128" viewBox="0 0 64 64" color="#fff" fill="currentColor">
          <mask id="rest" maskUnits="userSpaceOnUse" x="0" y="0" width="64" height="64">
            <rect width="64" height="64" fill="#fff"/>{(sign == null ? "" : "<circle cx=\"49\" cy=\"49\" r=\"17\" fill=\"#000\"/>")}
          </mask>
          <g mask="url(#rest)">{Content(icon)}</g>
          <g transform="translate(35.5 35.5) scale(0.42)">{(sign == null ? "" : Content(sign))}</g>
        </svg>
        """;

    /// <summary>
    /// Keeps what lies between the first '&gt;' and the last '&lt;'. The root tag must come first:
    /// after an XML declaration it would stay in, without its end.
    /// </summary>
    private static string Content(string drawing) => drawing[(drawing.IndexOf('>') + 1)..drawing.LastIndexOf('<')];
}
