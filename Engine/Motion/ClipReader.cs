using System.Globalization;

namespace Engine;

/// <summary>
/// Reads an <c>anim</c> tag: its own attributes say when, all others are members; a <c>track</c> may differ in when and where.
/// </summary>
internal sealed class ClipReader() : TagFileReader<AnimationClip>(AssetKind.Clip)
{
    public static AnimationClip ReadTag(TemplateNode node)
    {
        string name = node.Take("name") ?? "";
        bool loop = node.Take("loop", false);
        Track usual = Timing(node, new Track("", "", "", 1));
        List<Track> tracks = [.. Members(node, usual)];
        foreach (TemplateNode child in node.TakeChildren("track"))
        {
            tracks.AddRange(Members(child, Timing(child, usual)));
            child.RefuseRest();
        }
        List<ClipCall> calls = [.. node.TakeChildren("call").Select(Call)];
        node.RefuseRest();
        float length = tracks.Select(track => track.delay + track.time).Append(node.Has("time") ? usual.delay + usual.time : 0).Max();
        return new AnimationClip(name, length, [.. tracks]) { loop = loop, calls = calls };
    }

    protected override AnimationClip Read(TemplateNode root) => ReadTag(root);

    protected override void Renew(AnimationClip living, AnimationClip newer) => living.CopyFrom(newer);

    private static Track Timing(TemplateNode node, Track usual)
    {
        string? ease = node.Take("ease");
        return usual with
        {
            path = node.Take("path") ?? usual.path,
            time = node.Take("time", usual.time),
            delay = node.Take("delay", usual.delay),
            at = node.Take("at", usual.at),
            smooth = ease is null ? usual.smooth : ease == "smooth",
            ease = ease is null ? usual.ease : ease == "smooth" ? null : node.Take<Curve?>("ease", null),
        };
    }

    private static IEnumerable<Track> Members(TemplateNode node, Track timing)
    {
        foreach (TagAttribute attribute in node.untaken.FindAll(attribute => attribute.name[0] != '$'))
        {
            string values = node.Take(attribute.name)!;
            string member = attribute.name.ToLowerInvariant();
            if ((member.EndsWith("color") || member.EndsWith("tint")) && values.Any(char.IsLetter)
                && node.TryParse(attribute, out Color[] colors))
                values = string.Join(", ", colors.Select(c => string.Create(CultureInfo.InvariantCulture, $"{c.r} {c.g} {c.b} {c.a}")));
            yield return timing with { member = attribute.name, values = values };
        }
    }

    private static ClipCall Call(TemplateNode node)
    {
        var call = new ClipCall(node.Take("at", 0f), node.Take("method") ?? "", node.Take("argument"));
        if (call.method == "")
            node.Error("a call needs a method");
        node.RefuseRest();
        return call;
    }
}
