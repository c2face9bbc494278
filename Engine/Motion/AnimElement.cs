namespace Engine;

/// <summary><c>anim</c> in a template: a state of the object's animator, or a clip of its clip player if it has one.</summary>
internal sealed class AnimElement() : TemplateElement("anim")
{
    public override bool makesObject => false;

    public override void Create(TemplateNode node)
    {
        SceneObject owner = node.obj;
        if (owner.Get<Animator>() || owner.Get<ClipPlayer>() || node.parent!.tag.children.Exists(tag => tag.name == nameof(ClipPlayer)))
            return;

        // The interface goes on moving in a pause.
        bool isInterface = owner.components.Any(component => Channel.IsA(component.GetType(), "UiRect"));
        owner.Add<Animator>().mode = isInterface ? UpdateMode.Unscaled : UpdateMode.Normal;
    }

    public override void Finish(TemplateNode node)
    {
        bool start = node.Take("start", false);
        string? next = node.Take("next");

        // The buttons of a window share their clips and controllers, as its copies do.
        AnimationClip clip = node.Shared(typeof(AnimationClip), ClipReader.ReadTag);
        if (clip.name == "")
            node.Error("an anim needs a name");
        if (next is not null && !node.parent!.tag.children.Exists(tag => tag.name == "anim" && tag["name"] == next))
            node.Error($"there is no anim \"{next}\" beside this one", "next");
        foreach (string fault in node.checking ? clip.Check(node.obj) : [])
            node.Error(fault);

        if (node.obj.Get<Animator>() is { } animator)
        {
            animator.controller = node.Shared(animator.controller, _ => WithState(animator.controller, clip, start, next));
            Templates.RaiseAnimationMade(node.obj, clip.name);
        }
        else if (node.obj.Get<ClipPlayer>() is { } player)
        {
            player.Add(clip, clip.name);
            player.clip = start || !player.clip ? clip : player.clip;
        }
    }

    private static AnimatorController WithState(AnimatorController? before, AnimationClip clip, bool start, string? next)
    {
        AnimatorController controller = before is null ? new AnimatorController() : new AnimatorController(before);
        controller.AddState(clip, start, next);
        return controller;
    }
}
