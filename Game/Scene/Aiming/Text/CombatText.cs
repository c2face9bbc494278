namespace Game.Scene;

/// <summary>One floating text. It shows, drifts, grows and fades once, and then says that it is free again.</summary>
public sealed class CombatText : Component
{
    /// <summary>A word hardly leaves its line, to which the next will come.</summary>
    private const float WORD_WAY = 0.3f;

    private static readonly Curve s_linear = KzTween.EaseType.Linear;

    [Serialize] private BitmapMeshText m_bitmapMesh = null!;
    [Serialize] private SceneObject? m_effect;
    [Serialize] private float m_startDelay;
    [Serialize] private float m_moveTime = 2;
    [Serialize] private Curve m_moveEasyType = s_linear;
    [Serialize] private Vector3 m_moveVector = new(0, 5, 0);
    [Serialize] private float m_fadeDelay;
    [Serialize] private float m_fadeTime = 2;
    [Serialize] private Curve m_fadeEasyType = s_linear;
    [Serialize] private bool m_scaleEnabled;
    [Serialize] private float m_scaleDelay;
    [Serialize] private float m_scaleTime = 1;
    [Serialize] private float m_scaleValue = 1.6f;
    [Serialize] private Curve m_scaleEasyType = s_linear;

    /// <summary>Plays <see cref="m_animation"/> instead of the fade.</summary>
    [Serialize] private bool m_useAnimation;

    [Serialize] private ClipPlayer? m_animation;
    [Serialize] private float m_finalTextScale = 1;
    [Serialize] private bool m_ignoreTimeScale = true;

    /// <summary>It waits until the last word over its ship has gone.</summary>
    [Serialize] private bool m_isWord;

    private Color m_startColor;
    private Color m_startShadowColor;
    private Vector3 m_startTextScale;
    private Vector3 m_startScale;
    private Vector3 m_way;
    private Action<CombatText>? m_onDone;
    private Stage m_stage;
    private float m_time;
    private float m_distance = 1;

    /// <summary>When it last sprang up and when it begins to fade, on the clock of <see cref="m_time"/>.</summary>
    private float m_springsAt, m_fadesAt;

    private bool m_moves;

    private enum Stage { Idle, Waiting, Showing }

    public ShipView? Owner { get; set; }
    public CombatNumber? Number { get; set; }
    public string Text => m_bitmapMesh.Text;
    public bool IsWord => m_isWord;
    public bool IsShowing => m_bitmapMesh.obj.activeSelf && m_bitmapMesh.Color.a > 0;

    private static Transform? Eye => CameraManager.Instance.GetMainCamera().Alive()?.transform;

    /// <summary>
    /// Slow motion would leave texts lying on the ship that is aimed at; a fast battle releases them faster and needs the room.
    /// </summary>
    private float Delta => m_ignoreTimeScale ? Math.Max(Time.unscaledDelta, Time.delta) : Time.delta;

    private AnimationClip? Clip => m_useAnimation ? m_animation.Alive()?.clip : null;

    /// <summary>Builds the mesh now, so that the frame in which the text rises has nothing to make.</summary>
    public void SetText(string text)
    {
        m_bitmapMesh.Text = text;
        m_bitmapMesh.ApplyChanges();
    }

    public void SetVector(Vector3 vector) => m_moveVector = vector;

    public void SetStartScale() => transform.localScale = m_startScale;

    public void SetVisible(bool visible) => All<Renderer>(inactive: true).ForEach(renderer => renderer.enabled = visible);

    public float GetHeight() => m_finalTextScale * (Text.Count('\n') + 1) * transform.localScale.y;

    /// <summary>What it covers once it has its final size, as <see cref="CombatTextRoom"/> measures.</summary>
    public Rect GetArea(Camera camera)
    {
        Vector2 size = m_bitmapMesh.builtSize * (m_finalTextScale * transform.localScale.y);
        return CombatTextRoom.Project(camera, m_bitmapMesh.transform.position + camera.transform.up * (size.y / 2), size);
    }

    public void Fire(Action<CombatText>? onDone, bool animateMoveAndScale)
    {
        m_onDone = onDone;
        m_moves = animateMoveAndScale || !Clip;
        m_stage = Stage.Waiting;
        m_time = 0;
        if (m_startDelay <= 0)
            Begin();
    }

    /// <summary>Takes another number into its own, and springs up again. False once it fades.</summary>
    public bool Add(CombatNumber more)
    {
        if (Number is not { } number || m_stage != Stage.Showing || m_time >= m_fadesAt || m_time >= m_moveTime)
            return false;

        Number = number + more;
        Fx.Welcome(obj);
        SetText(Number.Value.Text);
        transform.localScale = m_startScale * (m_distance * Number.Value.Size);
        m_springsAt = m_time;
        m_fadesAt = m_time + m_fadeDelay;
        return true;
    }

    /// <summary>Fades now if it has been read, since another waits.</summary>
    public void MakeRoom(float earliest) => m_fadesAt = MathF.Min(m_fadesAt, MathF.Max(m_time, earliest));

    protected override void OnWake()
    {
        m_startColor = m_bitmapMesh.Color;
        m_startShadowColor = m_bitmapMesh.ShadowColor;
        m_startTextScale = m_bitmapMesh.transform.localScale;
        m_startScale = transform.localScale;
        Show(false);
    }

    protected override void OnLateFrame()
    {
        if (m_stage == Stage.Showing)
        {
            // A word doesn't stay behind where its ship has just been.
            if (m_isWord && Owner.Alive() is { Ship.IsDead: true } or { Mode: ShipViewMode.Battle, IsUnderWay: true })
                MakeRoom(0);
            Advance();
        }
        else if (m_stage == Stage.Waiting)
        {
            m_time += Time.delta;
            if (m_time >= m_startDelay)
                Begin();
        }
    }

    protected override void OnDisable() => m_stage = Stage.Idle;

    private static float Ease(Curve curve, float time, float duration) => curve.Evaluate(duration > 0 ? Mathf.Clamp01(time / duration) : 1);

    private void Begin()
    {
        m_stage = Stage.Showing;
        m_time = 0;
        m_springsAt = 0;
        m_fadesAt = m_fadeDelay;
        m_way = m_moveVector;
        if (Owner.Alive()?.Mode == ShipViewMode.Battle && CameraManager.Instance.GetMainCamera().Alive() is { transform: var eye } camera)
        {
            // As large on the screen as at the middle of the field: the far fleet's numbers are the ones the player wants to read.
            m_distance = Vector3.Distance(eye.position, transform.position) / eye.position.length;
            transform.localScale = m_startScale * (m_distance * (Number?.Size ?? 1));
            m_way = eye.rotation * m_way * (m_isWord ? m_distance * WORD_WAY : m_distance);
            m_bitmapMesh.transform.position = transform.position;
            CombatTextRoom.Place(this, m_way, camera);
        }

        Show(true);
        if (Clip)
        {
            m_animation!.unscaled = m_ignoreTimeScale;
            m_animation.Rewind();
            m_animation.Play();
        }

        ShowAt(0);
    }

    private void Advance()
    {
        if (m_time < (Clip?.length ?? MathF.Max(m_moveTime, m_fadesAt + m_fadeTime)))
        {
            ShowAt(m_time);
            m_time += Delta;
            return;
        }

        m_stage = Stage.Idle;
        Show(false);
        m_onDone?.Invoke(this);
    }

    private void ShowAt(float time)
    {
        Pose(m_moves ? time : 0, m_way);
        if (!Clip)
            Fade(1 - Ease(m_fadeEasyType, time - m_fadesAt, m_fadeTime));
    }

    private void Show(bool shown)
    {
        m_bitmapMesh.obj.SetActive(shown);
        Fx.SetActive(m_effect, shown);
    }

    private void Pose(float time, Vector3 way)
    {
        Transform mesh = m_bitmapMesh.transform;
        mesh.position = transform.position + way * Ease(m_moveEasyType, time, m_moveTime);
        mesh.rotation = Eye?.rotation ?? Quaternion.identity;
        m_effect.Alive()?.transform.rotation = mesh.rotation;
        if (m_scaleEnabled && m_scaleValue > 0)
            mesh.localScale = Vector3.LerpUnclamped(m_startTextScale, Vector3.one * m_scaleValue,
                Ease(m_scaleEasyType, time - m_springsAt - m_scaleDelay, m_scaleTime));
    }

    private void Fade(float alpha)
    {
        m_bitmapMesh.Color = m_startColor.WithAlpha(m_startColor.a * alpha);
        m_bitmapMesh.ShadowColor = m_startShadowColor.WithAlpha(m_startShadowColor.a * alpha);
    }
}
