namespace Game.UI;

/// <summary>An advertisement over everything else. It ends by itself, and is worth its reward only if it was watched to the end.</summary>
public sealed class AdSpotWindow : Window
{
    private const float SECONDS = 5;
    private const float DRIFT = 60, GROWTH = 0.12f;

    /// <summary>One for each sponsor, in the order of the texts, so that each shows ships of its own people.</summary>
    private static readonly string[] s_pictures =
        ["loading/mode_03", "loading/mode_02", "loading/game_01", "loading/mode_01", "loading/game_01", "loading/mode_03"];

    [Serialize] private UIButton2 m_closeButton = null!;
    [Serialize] private Picture m_picture = null!;
    [Serialize] private UILabel m_sponsor = null!, m_line = null!, m_seconds = null!;
    [Serialize] private Sprite m_ring = null!;

    private Action<AdsShowResult>? m_onEnd;
    private double m_startedAt;
    private int m_number;

    /// <param name="onEnd">Called once, however the window ends.</param>
    public void Open(Action<AdsShowResult> onEnd)
    {
        m_onEnd = onEnd;
        UICore.Instance.ShowWindow<AdSpotWindow>();
    }

    protected override void OnInit()
    {
        m_closeButton.OnAction = () => End(AdsShowResult.Skipped);
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
    }

    protected override void OnShow()
    {
        // Not from a seeded source: watching an advertisement must not change the next battle.
        m_startedAt = Time.real;
        m_number = Random.Shared.Next(s_pictures.Length);
        m_picture.mainTexture = Assets.BuiltIn<Texture>(s_pictures[m_number]);
        Drift(0);
    }

    protected override void OnFill()
    {
        m_sponsor.SetTextById($"Ad_Sponsor_{m_number + 1}");
        m_line.SetTextById($"Ad_Line_{m_number + 1}");
    }

    protected override void OnWindowUpdate()
    {
        float share = (float)((Time.real - m_startedAt) / SECONDS);
        Drift(Mathf.Clamp01(share));
        if (share >= 1 && m_onEnd != null)
            End(AdsShowResult.Finished);
    }

    // A restart of the game takes every window down.
    protected override void OnHide() => Answer(AdsShowResult.Failed);

    protected override void OnDestroy() => Answer(AdsShowResult.Failed);

    private void Drift(float share)
    {
        m_picture.transform.localPosition = new Vector3(DRIFT * (0.5f - share), 0, 0);
        m_picture.transform.localScale = Vector3.one * (1 + GROWTH * (1 + share));
        m_ring.fillAmount = 1 - share;
        m_seconds.text = Figures.Grouped((long)MathF.Ceiling(SECONDS * (1 - share)));
    }

    private void End(AdsShowResult result)
    {
        // First the answer, then the end, which would answer otherwise.
        Answer(result);
        Close();
    }

    private void Answer(AdsShowResult result)
    {
        Action<AdsShowResult>? onEnd = m_onEnd;
        m_onEnd = null;
        onEnd?.Invoke(result);
    }

    [Sample]
    private static void Typical(AdSpotWindow window)
    {
    }
}
