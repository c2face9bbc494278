/*
 * Turns each line of the icon lists into SVG files for the atlases. Run reads shapes and emblems
 * into dictionaries by name, checks each line against them, and reports a bad one at its place
 * while the others go on. Draw fills the shape with tints of the line's colour and the optional
 * emblem, and leaves out the size. Emit then writes that one drawing at each size its atlas needs.
 */
namespace Builder;

/// <summary>Draws the icons of items from a few shapes, each in the colour and with the emblem that <c>icons.txt</c> gives it.</summary>
public sealed class ItemIconStep : IBuildStep
{
    private const string FOLDER = "ui/item-icons";

    /// <summary>Things fill half a page where one is found or made; coins and books are only seen on cards, or in slots.</summary>
    private const int THING = 220, TOKEN = 128, SLOT = 48;

    public void Run(ContentBuild build)
    {
        var shapes = build.Take(FOLDER, ".svg").ToDictionary(file => file.Name, file => file.Text);
        var emblems = build.Files("ui/atlases/icons", ".svg").ToDictionary(file => file.Name, file => file.Text);
        foreach (SourceFile list in build.Take(FOLDER, ".txt"))
        {
            // Numbered before blank lines and those with # are dropped, so index + 1 is still the
            // line in the file.
            foreach ((int index, string line) in list.Text.Split('\n').Index().Where(entry => entry.Item.Trim() is [not '#', ..]))
            {
                if (ValueParser.Words(line) is not [var name, var shape, var colour, .. var emblem]
                    || !Color.TryParse(colour, out Color color))
                    build.Report.Error(list.At(index + 1), "an icon needs a name, a shape and a colour");
                else if (!shapes.TryGetValue(shape, out string? drawing))
                    build.Report.Error(list.At(index + 1), $"there is no shape \"{shape}\"{ContentReport.Suggest(shape, shapes.Keys)}");
                else if (emblem is [var sign] && !emblems.ContainsKey(sign))
                    build.Report.Error(list.At(index + 1), $"there is no icon \"{sign}\"{ContentReport.Suggest(sign, emblems.Keys)}");
                else if (emblem is [var known])
                    Emit(build, list, name, TOKEN, Draw(drawing, color, emblems[known]));
                else
                    Emit(build, list, name, THING, Draw(drawing, color, emblem: null));
            }
        }
    }

    /// <summary>A name may begin with the atlas that wants it. All others are cards' pictures, which slots show small.</summary>
    private static void Emit(ContentBuild build, SourceFile list, string name, int size, string drawing)
    {
        // "shop/gem" would go to the atlas "shop" at 128 alone, whatever size was passed; a plain
        // "gem" gives "gem" at that size and "gem_small" at 48.
        if (name.Contains('/'))
        {
            build.Emit($"{Atlas.FOLDER}{name}.svg", Sized(TOKEN), list);
            return;
        }

        build.Emit($"{Atlas.FOLDER}icons_items/{name}.svg", Sized(size), list);
        build.Emit($"{Atlas.FOLDER}icons_items/{name}_small.svg", Sized(SLOT), list);

        // Relies on Draw's text opening with the svg tag, a space and no width or height of its
        // own.
        string Sized(int side) => drawing.Replace("<svg ", $"<svg width=\"{side}\" height=\"{side}\" ", StringComparison.Ordinal);
    }

    private static string Draw(string shape, Color color, string? emblem)
    {
        // The share is how far the icon's colour moves towards the other: 0 leaves it as it is,
        // 0.68 is mostly the dark blue.
        string light = Mix(Color.white, 0.6f), middle = Mix(color, 0), shade = Mix(new Color(0.05f, 0.05f, 0.16f), 0.4f),
            dark = Mix(new Color(0.05f, 0.05f, 0.16f), 0.68f);
        // Keeps what is inside the emblem's root element, since the icon brings its own. The first
        // > must therefore be the one that closes the root's opening tag.
        string sign = emblem is null ? "" : emblem[(emblem.IndexOf('>') + 1)..emblem.LastIndexOf('<')];
        // Shapes can refer to the gradients by these ids. The emblem goes in last, so placeholders
        // within it would stay unfilled.
        return $"""
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 128 128">
              {Gradient("face", 1, 1, light, middle, shade)}
              {Gradient("side", 1, 1, shade, dark)}
              {Gradient("bar", 1, 0, shade, light, middle, shade, dark)}
              {Gradient("steel", 1, 1, "#F1F5FF", "#9FACC9", "#4B5675")}
              {Gradient("pipe", 0, 1, "#7683A3", "#F1F5FF", "#9FACC9", "#39435C")}
              {shape.Replace("{light}", light).Replace("{color}", middle).Replace("{dark}", dark).Replace("{emblem}", sign)}
            </svg>
            """;

        string Mix(Color with, float share) => "#" + Color.Lerp(color, with, share).ToHex();
    }

    /// <summary>
    /// Runs from the corner 0,0 to x,y: 1,1 is diagonal, 1,0 goes across and 0,1 down. The stops
    /// are spread evenly in whole percents, four colours at 0, 33, 66 and 100, so it takes at least
    /// two.
    /// </summary>
    private static string Gradient(string id, int x, int y, params string[] colors) =>
        $"""<linearGradient id="{id}" x1="0" y1="0" x2="{x}" y2="{y}">"""
        + string.Concat(colors.Select((color, i) => $"""<stop offset="{i * 100 / (colors.Length - 1)}%" stop-color="{color}"/>"""))
        + "</linearGradient>";
}
