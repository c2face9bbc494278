namespace Game.Worlds;

/// <summary>
/// What is written at a node. Its object stands among the windows, under all of them, where the node is seen: so it is as large and as
/// sharp as they are, however far away the node is. Outside the picture it is switched off. It steps aside for a <see cref="PlateCover"/>,
/// or folds away where it would have to leave its node.
/// </summary>
public sealed class NodePlate : Component
{
    /// <summary>How far beyond the picture's edge a node's plate still reaches into it, as a share of the picture.</summary>
    private const float MARGIN = 0.15f;

    /// <summary>The seconds in which it folds away.</summary>
    private const float FOLDING = 0.2f;

    private const float ANSWER_SECONDS = 3;

    /// <summary>How far its middle may lie from the node when it steps aside, and how fast it does.</summary>
    private const float FARTHEST = 140, STEP_SPEED = 900;

    /// <summary>A longer one could lead through under a cover, so it folds away and unfolds on the other side.</summary>
    private const float LONGEST_STEP = 60;

    /// <summary>What the number, the stars and the name take up; a long name is wider.</summary>
    private const float LEAST_WIDTH = 90, HEIGHT = 110;

    [Serialize] private SceneObject m_content = null!;

    /// <summary>Below everything else, while there is something to say.</summary>
    [Serialize] private UILabel m_answer = null!;

    private UILabel[] m_texts = [];
    private Vector2 m_aside;
    private float m_unfolded;
    private double m_answeredUntil;

    /// <summary>Tells a player who has tapped the node why nothing opens.</summary>
    public void Answer(string text)
    {
        m_answer.text = text;
        m_answer.obj.SetActive(true);
        m_answeredUntil = Time.now + ANSWER_SECONDS;
    }

    protected override void OnWake() => m_texts = [.. All<UILabel>(inactive: true)];

    protected override void OnLateFrame()
    {
        if (Camera.main is not { } camera || transform.parent is not { } anchor)
            return;

        Vector3 place = camera.WorldToViewport(anchor.position);
        bool isSeen = place is { x: > -MARGIN and < 1 + MARGIN, y: > -MARGIN and < 1 + MARGIN, z: > 0 };
        if (m_content.activeSelf != isSeen)
            m_content.SetActive(isSeen);
        if (m_answer.obj.activeSelf && Time.now > m_answeredUntil)
            m_answer.obj.SetActive(false);
        if (!isSeen)
            return;

        Vector2 usual = OnCanvas(place);
        Vector2? way = PlateCover.FindWayOut(GetWords(usual), OnCanvas(camera.WorldToViewport(anchor.parent!.position)), FARTHEST);
        bool isNear = way is { } next && (m_unfolded == 0 || Vector2.Distance(m_aside, next) < LONGEST_STEP);
        if (isNear)
            m_aside = m_unfolded == 0 ? way!.Value : Vector2.MoveTowards(m_aside, way!.Value, STEP_SPEED * Time.unscaledDelta);
        m_unfolded = Mathf.MoveTowards(m_unfolded, isNear ? 1 : 0, Time.unscaledDelta / FOLDING);
        transform.position = usual + m_aside;
        transform.rotation = Quaternion.identity;
        transform.localScale = Vector3.one * (m_unfolded / anchor.worldScale.x);
    }

    private static Vector2 OnCanvas(Vector3 place) => Vector2.Scale((Vector2)place - Vector2.one / 2, UiRoot.canvasSize);

    /// <summary>What its texts take up when it stands there.</summary>
    private Rect GetWords(Vector2 place)
    {
        float width = LEAST_WIDTH;
        foreach (UILabel text in m_texts)
        {
            if (text.obj.active)
                width = MathF.Max(width, text.printedSize.x);
        }

        float below = m_answer.obj.activeSelf ? m_answer.transform.localPosition.y + m_answer.localRect.yMin : 0;
        return Rect.MinMax(place.x - width / 2, place.y + MathF.Min(below, -HEIGHT / 2), place.x + width / 2, place.y + HEIGHT / 2);
    }
}
