using System.Globalization;

namespace Engine;

/// <summary>Reads a <c>controller</c>: parameters, states with their ways, ways from <c>any</c> state, and clips of its own.</summary>
internal sealed class ControllerReader() : TagFileReader<AnimatorController>(AssetKind.Controller)
{
    protected override AnimatorController Read(TemplateNode root)
    {
        var graph = new StateGraph { restores = true };
        string name = root.Take("name") ?? "";
        foreach (string word in ValueParser.Words(root.Take("is") ?? ""))
        {
            if (TypeCatalog.Find(word, typeof(StateBehaviour)) is { } type)
                graph.behaviours.Add(type);
            else
                root.Error($"there is no state behaviour \"{word}\"", "is");
        }
        foreach (string kind in (string[])["int", "float", "bool", "trigger"])
            graph.parameters.AddRange(root.TakeChildren(kind).Select(Parameter));

        List<TemplateNode> states = root.TakeChildren("state");
        List<string> names = [.. states.Select(state => state.Take("name") ?? "")];
        Dictionary<string, AnimationClip?> clips = [];
        foreach (AnimationClip clip in root.TakeChildren("anim").Select(ClipReader.ReadTag))
            clips[clip.name] = clip;
        graph.states.AddRange(states.Select(state => State(state, graph, names, clips)));
        graph.fromAny.AddRange(root.TakeChildren("any").SelectMany(any => Ways(any, graph, names)));
        graph.start = root.Has("start") ? Known(root, "start", names) : names.FirstOrDefault();
        root.RefuseRest();
        return new AnimatorController(graph, clips) { name = name };
    }

    protected override void Renew(AnimatorController living, AnimatorController newer) => living.CopyFrom(newer);

    private static StateGraph.Parameter Parameter(TemplateNode node)
    {
        float start = node.tag.name is "int" or "float" ? node.Take("value", 0f) : node.Take("value", false) ? 1 : 0;
        var parameter = new StateGraph.Parameter(node.Take("name") ?? "", node.tag.name == "trigger", start);
        node.RefuseRest();
        return parameter;
    }

    /// <summary>Unless it names another, a state takes the clip of its own name; without one it is empty and over at once.</summary>
    private static StateGraph.State State(TemplateNode node, StateGraph graph, List<string> names, Dictionary<string, AnimationClip?> clips)
    {
        string name = node.Take("name") ?? "";
        string clip = node.Take("clip") ?? name;
        if (!clips.ContainsKey(clip))
            clips[clip] = node.Has("clip") ? node.Take<AnimationClip?>("clip", null) : Assets.Find<AnimationClip>(clip);

        int speedParameter = graph.IndexOfParameter(node.Take("speed") ?? "");
        float speed = speedParameter < 0 ? node.Take("speed", 1f) : 1;
        return new StateGraph.State(name, clip, node.Take("loop", false), Ways(node, graph, names), speed, speedParameter);
    }

    private static StateGraph.Way[] Ways(TemplateNode from, StateGraph graph, List<string> names)
    {
        StateGraph.Way[] ways = [.. from.TakeChildren("to").Select(Way)];
        from.RefuseRest();
        return ways;

        StateGraph.Way Way(TemplateNode node)
        {
            string[] terms = node.Take("if")?.Split(" and ") ?? [];
            StateGraph.Condition[] conditions = [.. terms.Select(term => Condition(node, term, graph)).OfType<StateGraph.Condition>()];
            var way = new StateGraph.Way(Known(node, "state", names), conditions, node.Take("at", terms.Length == 0 ? 1f : 0),
                node.Take("fade", 0f));
            node.RefuseRest();
            return way;
        }
    }

    private static StateGraph.Condition? Condition(TemplateNode node, string term, StateGraph graph)
    {
        (string Name, string Relation, float Value)? parts = ValueParser.Words(term) switch
        {
            [['!', .. var flag]] => (flag, "=", 0),
            [var flag] => (flag, "!=", 0),
            [var name, var relation, var text] when StateGraph.Condition.relations.Contains(relation)
                && float.TryParse(text, CultureInfo.InvariantCulture, out float number) => (name, relation, number),
            _ => null,
        };
        if (parts is not var (parameter, comparison, value))
            node.Error($"\"{term}\" should read like \"Stun\", \"!Stun\" or \"Charge = 2\"", "if");
        else if (graph.IndexOfParameter(parameter) is >= 0 and var index)
            return new StateGraph.Condition(index, comparison, value);
        else
            node.Error(
                $"there is no parameter \"{parameter}\"{ContentReport.Suggest(parameter, graph.parameters.Select(known => known.name))}",
                "if");
        return null;
    }

    private static string Known(TemplateNode node, string attribute, List<string> states)
    {
        string name = node.Take(attribute) ?? "";
        if (!states.Contains(name))
            node.Error($"there is no state \"{name}\"{ContentReport.Suggest(name, states)}", attribute);
        return name;
    }
}
