namespace Game.Scene;

/// <summary>One floating text. It shows, drifts, grows and fades once, and then says that it is free again.</summary>
public sealed class CombatText : Component
{
    [Serialize] private BitmapMeshText m_bitmapMesh = null!;
    [Serialize] private SceneObject? m_effect;
    [Serialize] private float m_startDelay;
    [Serialize] private float m_moveTime = 2;
    [Serialize] private Curve m_moveEasyType = KzTween.EaseType.Linear;
    [Serialize] private Vector3 m_moveVector = new(0, 5, 0);
    [Serialize] private float m_fadeDelay;
    [Serialize] private float m_fadeTime = 2;
    [Serialize] private Curve m_fadeEasyType = KzTween.EaseType.Linear;
    [Serialize] private bool m_scaleEnabled;
    [Serialize] private float m_scaleDelay;
    [Serialize] private float m_scaleTime = 1;
    [Serialize] private float m_scaleValue = 1.6f;
    [Serialize] private Curve m_scaleEasyType = KzTween.EaseType.Linear;

    /// <summary>Plays <see cref="m_animation"/> instead of the fade.</summary>
    [Serialize] private bool m_useAnimation;

    [Serialize] private ClipPlayer? m_animation;
    [Serialize] private float m_finalTextScale = 1;
    [Serialize] private bool m_ignoreTimeScale = true;

    private Color m_startColor;
    private Color m_startShadowColor;
    private Vector3 m_startTextScale;
    private Vector3 m_startScale;

    public ShipView? Owner { get; set; }
    public string Text => m_bitmapMesh.Text;
    public bool IsShowing => m_bitmapMesh.obj.activeSelf;

    private static Transform? Eye => CameraManager.Instance.GetMainCamera().Alive()?.transform;

    /// <summary>Slow motion would leave texts lying on the ship that is aimed at; a fast battle releases them faster and needs the room.</summary>
    private float Delta => m_ignoreTimeScale ? Math.Max(Time.unscaledDelta, Time.delta) : Time.delta;

    private AnimationClip? Clip => m_useAnimation ? m_animation.Alive()?.clip : null;

    public void SetText(string text) => m_bitmapMesh.Text = text;

    public void SetVector(Vector3 vector) => m_moveVector = vector;

    public void SetStartScale() => transform.localScale = m_startScale;

    public void SetVisible(bool visible) => All<Renderer>(inactive: true).ForEach(renderer => renderer.enabled = visible);

    public float GetHeight() => m_finalTextScale * (Text.Count('\n') + 1) * transform.localScale.y;

    /// <summary>What it covers once it has its final size, as <see cref="CombatTextRoom"/> measures.</summary>
    public Rect GetArea(Camera camera)
    {
        Vector2 size = m_bitmapMesh.normalizedSize * (m_finalTextScale * transform.localScale.y);
        return CombatTextRoom.Project(camera, m_bitmapMesh.transform.position + camera.transform.up * (size.y / 2), size);
    }

    public void Fire(Action<CombatText>? onDone, bool animateMoveAndScale)
    {
        StopRoutines();
        StartRoutine(WaitAndFire(onDone, animateMoveAndScale || !Clip));
    }

    protected override void OnWake()
    {
        (m_startColor, m_startShadowColor) = (m_bitmapMesh.Color, m_bitmapMesh.ShadowColor);
        (m_startTextScale, m_startScale) = (m_bitmapMesh.transform.localScale, transform.localScale);
        Show(false);
    }

    private static float Ease(Curve curve, float time, float duration) => curve.Evaluate(duration > 0 ? Mathf.Clamp01(time / duration) : 1);

    private IEnumerator WaitAndFire(Action<CombatText>? onDone, bool moves)
    {
        if (m_startDelay > 0)
            yield return Wait.Seconds(m_startDelay);

        var way = m_moveVector;
        if (Owner.Alive()?.Mode == ShipViewMode.Battle && CameraManager.Instance.GetMainCamera().Alive() is { transform: var eye } camera)
        {
            // As large on the screen as at the middle of the field: the far fleet's numbers are the ones the player wants to read.
            float distance = Vector3.Distance(eye.position, transform.position) / eye.position.length;
            transform.localScale = m_startScale * distance;
            way = eye.rotation * way * distance;
            m_bitmapMesh.transform.position = transform.position;
            CombatTextRoom.Place(this, way, camera);
        }

        Show(true);
        if (Clip)
        {
            m_animation!.unscaled = m_ignoreTimeScale;
            m_animation.Rewind();
            m_animation.Play();
        }

        for (float time = 0; time < (Clip?.length ?? m_moveTime); time += Delta)
        {
            Pose(moves ? time : 0, way);
            if (!Clip)
                Fade(1 - Ease(m_fadeEasyType, time - m_fadeDelay, m_fadeTime));
            yield return null;
        }

        Show(false);
        onDone?.Invoke(this);
    }

    private void Show(bool shown)
    {
        m_bitmapMesh.obj.SetActive(shown);
        Fx.SetActive(m_effect, shown);
    }

    private void Pose(float time, Vector3 way)
    {
        var mesh = m_bitmapMesh.transform;
        mesh.position = transform.position + way * Ease(m_moveEasyType, time, m_moveTime);
        mesh.rotation = Eye?.rotation ?? Quaternion.identity;
        m_effect.Alive()?.transform.rotation = mesh.rotation;
        if (m_scaleEnabled && m_scaleValue > 0)
            mesh.localScale = Vector3.LerpUnclamped(m_startTextScale, Vector3.one * m_scaleValue,
                Ease(m_scaleEasyType, time - m_scaleDelay, m_scaleTime));
    }

    private void Fade(float alpha)
    {
        m_bitmapMesh.Color = m_startColor.WithAlpha(m_startColor.a * alpha);
        m_bitmapMesh.ShadowColor = m_startShadowColor.WithAlpha(m_startShadowColor.a * alpha);
    }
}
