namespace Game.Worlds;

/// <summary>
/// What is written at a node. Its object stands among the windows, under all of them, where the node is seen: so it is as large and as
/// sharp as they are, however far away the node is. Outside the picture it is switched off, and under a <see cref="PlateCover"/> it folds
/// away.
/// </summary>
public sealed class NodePlate : Component
{
    /// <summary>How far beyond the picture's edge a node's plate still reaches into it, as a share of the picture.</summary>
    private const float MARGIN = 0.15f;

    /// <summary>The seconds in which it folds away.</summary>
    private const float FOLDING = 0.2f;

    private const float ANSWER_SECONDS = 3;

    /// <summary>What the number, the stars and a name of usual length take up.</summary>
    private static readonly Vector2 s_words = new(230, 110);

    [Serialize] private SceneObject m_content = null!;

    /// <summary>Below everything else, while there is something to say.</summary>
    [Serialize] private UILabel m_answer = null!;

    private float m_unfolded = 1;
    private double m_answeredUntil;

    /// <summary>Tells a player who has tapped the node why nothing opens.</summary>
    public void Answer(string text)
    {
        m_answer.text = text;
        m_answer.obj.SetActive(true);
        m_answeredUntil = Time.now + ANSWER_SECONDS;
    }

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

        Vector2 canvas = UiRoot.canvasSize;
        transform.position = new Vector3((place.x - 0.5f) * canvas.x, (place.y - 0.5f) * canvas.y, 0);
        transform.rotation = Quaternion.identity;

        bool isCovered = PlateCover.Covers(new Rect((Vector2)transform.position - s_words / 2, s_words));
        m_unfolded = Mathf.MoveTowards(m_unfolded, isCovered ? 0 : 1, Time.unscaledDelta / FOLDING);
        transform.localScale = Vector3.one * (m_unfolded / anchor.worldScale.x);
    }
}
