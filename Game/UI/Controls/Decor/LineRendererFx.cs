namespace Game.UI;

/// <summary>A line whose points are put on other objects: the trail of a reward that flies to its counter.</summary>
public class LineRendererFx : Form
{
    public LineRenderer LineRenderer => field ??= GetOrAdd<LineRenderer>();

    public bool UseWorldSpace { get => LineRenderer.worldSpace; set => LineRenderer.worldSpace = value; }

    public void SetPosition(int index, SceneObject target) => SetPosition(index, target.transform);

    public void SetPosition(int index, Transform target) =>
        LineRenderer.SetPoint(index, UseWorldSpace ? target.position : transform.PointToLocal(target.position));
}
