using System.Xml.Linq;

namespace Builder;

/// <summary>
/// Strikes medals in metal, from flat drawings. Those of the leagues get wings too, and are then the leagues' badges. What lies in a folder
/// below <c>ui/medals</c> comes out in the same folder below <c>ui</c>; all others are emblems.
/// </summary>
public sealed class MedalStep : IBuildStep
{
    private const string FOLDER = "ui/medals/", WINGS = "wings", LEAGUE = "arena_";

    public void Run(ContentBuild build)
    {
        IReadOnlyList<SourceFile> drawings = build.Take(FOLDER, ".svg");
        SourceFile? wings = drawings.FirstOrDefault(drawing => drawing.Name == WINGS);
        List<Order> orders = [];
        foreach (SourceFile medal in drawings.Where(drawing => drawing != wings))
        {
            string path = Path.ChangeExtension(medal.Path[FOLDER.Length..], null);
            orders.Add(new Order(medal, medal.Text, (path.Contains('/') ? $"ui/{path}" : $"{Atlas.FOLDER}emblems/{path}", 2)));
            if (wings == null || !Enum.TryParse(medal.Name.Replace(LEAGUE, ""), ignoreCase: true, out ArenaLeagueIcon league))
                continue;

            // A texture has no smaller copies of itself, so each is made little larger than its page shows it.
            orders.Add(new Order(medal, PutOn(wings.Text, medal.Text, league),
                ($"ui/textures/league/league_{league}", 8), ($"ui/textures/grandarena/grandarena_{league}", 3)));
        }

        GeneratorCache cache = build.Cache(["Builder/Portraits"]);
        build.ForEach("medals", orders, order =>
        {
            foreach ((string path, byte[] picture) in cache.GetFiles($"{order.From.Path} {order.Drawing}", order.Strike))
                build.Emit(path, picture, order.From);
        });
    }

    /// <summary>A feather's "data-league" is the first league that has it, counted from 1.</summary>
    private static string PutOn(string wings, string medal, ArenaLeagueIcon league)
    {
        XElement badge = XElement.Parse(wings), worn = XElement.Parse(medal);
        badge.Descendants().Where(feather => (int?)feather.Attribute("data-league") > (int)league + 1).Remove();
        badge.Add(worn.Elements());
        badge.SetAttributeValue("color", (string?)worn.Attribute("color"));
        return badge.ToString();
    }

    /// <param name="Pictures">Each with the pixels that become one.</param>
    private sealed record Order(SourceFile From, string Drawing, params (string Name, int Shrink)[] Pictures)
    {
        public Dictionary<string, byte[]> Strike()
        {
            Film medal = Medal.Strike(Drawing);
            return Pictures.ToDictionary(picture => $"{picture.Name}.png", picture => Medal.Shrink(medal, picture.Shrink).ToPng());
        }
    }
}
