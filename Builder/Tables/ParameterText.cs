using System.Text;

namespace Builder;

/// <summary>
/// Turns a block that is written where a text is expected into the parameters of a live event. Their reader knows quoted strings,
/// lists and records only, and no escapes, so the result is read back at once.
/// </summary>
internal static class ParameterText
{
    /// <exception cref="FormatException">The game couldn't read a value.</exception>
    public static string Write(SourceNode node)
    {
        node = Expand(node);
        string text = ToText(node);
        ReadBack(node, text, "");
        return text;
    }

    // What stands on one line is taken apart too.
    private static SourceNode Expand(SourceNode node) => node switch
    {
        MapNode map => map with { Entries = [.. map.Entries.Select(entry => (entry.Key, Expand(entry.Value)))] },
        ListNode list => list with { Items = [.. list.Items.Select(Expand)] },
        TextNode { Text: ['{', .., '}'] text } => Expand(new MapNode(ValueCompiler.InlineFields(text, node.Place), node.Place)),
        TextNode { Text: ['[', .. var items, ']'] } => Expand(new ListNode([.. SplitItems(items, node.Place)], node.Place)),
        TextNode { Text: ['"', .. var inner, '"'] } => new TextNode(inner, node.Place),
        _ => node,
    };

    private static IEnumerable<TextNode> SplitItems(string items, Place place) =>
        TableParser.Split(items, letter => letter == ',').Where(item => item.Length > 0).Select(item => new TextNode(item, place));

    private static string ToText(SourceNode node) => node switch
    {
        MapNode map => $"{{{string.Join(',', map.Entries.Select(entry => $"\"{entry.Key}\":{ToText(entry.Value)}"))}}}",
        ListNode list => $"[{string.Join(',', list.Items.Select(ToText))}]",
        _ => $"\"{((TextNode)node).Text}\"",
    };

    private static void ReadBack(SourceNode node, string? text, string path)
    {
        var buffer = new StringBuilder();
        List<string>? items = node is ListNode ? JsonUs.ReadList(buffer, text ?? "") : null;
        switch (node)
        {
            case MapNode map:
                foreach ((string key, SourceNode value) in map.Entries)
                    ReadBack(value, JsonUs.TryGet(buffer, text, key, out string? found) ? found : null, $"{path}.{key}");
                break;
            case ListNode list when list.Items.Count == items?.Count:
                for (int i = 0; i < items.Count; i++)
                    ReadBack(list.Items[i], items[i], $"{path}[{i}]");
                break;
            case TextNode written when written.Text == text:
                break;
            default:
                throw new FormatException(
                    $"the game can't read {path.TrimStart('.')}: a value has no quotation marks, and closes each bracket that it opens");
        }
    }
}
