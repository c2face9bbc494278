/*
 * Takes a promotional code, sends it to the server and shows the answer in a message. Each change
 * of the input is cleaned and decides whether the redeem button is enabled; a press starts
 * RedeemRoutine, which waits for the request and passes the answer to ShowResult. The running task
 * is kept in m_redeeming, so that a second press can't send the code twice at once. OnShow empties
 * the field, and GetChoice can bring a typed text back afterwards.
 */
namespace Game.UI;

/// <summary>Takes a promotional code and says what has become of it.</summary>
public sealed class PromoCodeWindow : Window
{
    /// <summary>
    /// The upper limit holds in three places: the input's own limit, the cut in Clean and the test
    /// in UpdateButton.
    /// </summary>
    private const int s_codeLength = 20, SHORTEST_CODE = 6;
    private const float SECRET_ALPHA_PER_PIXEL = 0.001f;

    [Serialize] private TextInput m_input = null!;
    [Serialize] private UIButton2 m_redeemButton = null!;

    /// <summary>Invisible until it is rubbed.</summary>
    [Serialize] private UILabel m_secretCode = null!;

    private TaskBase? m_redeeming;

    /// <summary>What remains of a text that was typed or pasted.</summary>
    public static string Clean(string typed)
    {
        // Spaces go before the cut to 20 characters, so a code pasted in groups loses nothing at
        // its end: "ABCD EFGH" becomes "ABCDEFGH".
        string code = typed.Replace(" ", "");
        return string.Concat(code.Take(s_codeLength).Where(character => !char.IsWhiteSpace(character)));
    }

    /// <summary>
    /// Both ends are included: 6 and 20 characters enable the button, 5 don't.
    /// </summary>
    public void UpdateButton() => m_redeemButton.isEnabled = m_input.value.Length is >= SHORTEST_CODE and <= s_codeLength;

    public IEnumerator RedeemRoutine()
    {
        // During the cooldown nothing is sent or reported, and the player only gets a message.
        if (!RedeemPromoCodeRequestTask.NextRequestAvailable)
        {
            Tell("PromoCodeWindow_RedeemCooldown");
            yield break;
        }

        var request = new RedeemPromoCodeRequestTask(m_input.value);
        // The answer can be read only after this wait. From here on the code is taken from the
        // request and not from the field, whose text may have changed meanwhile.
        yield return new SpinnerTask(request);

        // The code may have been redeemed before, by a call whose answer was lost.
        if (request.ServerResponse is ServerResponseCodes.OK or ServerResponseCodes.PromoCodeAlreadyRedeemed
            && PlayerData.WorkingCopy?.CyberpunkEvent is { } hunt
            && CodeGenerator.IsMeant(request.PromoCode, hunt.PersonalCyberpunkCode))
        {
            hunt.IsCodeRedeemed = true;
        }

        // Reported whatever the server answered, refusals included.
        EventManager.SendPromoCodeActivationIntent(request.PromoCode, request.ServerResponse);
        ShowResult(request.ServerResponse, request.ServerMessage);
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        // Lets ASCII letters, digits and the hyphen through, and answers anything else with '\0'.
        m_input.validate = static (_, _, typed) => typed == '-' || char.IsAsciiLetterOrDigit(typed) ? typed : '\0';
        m_input.changed += () =>
        {
            string code = Clean(m_input.value);
            // Written back only if it differs. Cleaning a cleaned text changes nothing, so even if
            // the assignment raises the event again, it ends there.
            if (code != m_input.value)
                m_input.value = code;
            UpdateButton();
        };
        GetEventListener(m_secretCode).onDrag = (_, delta) =>
            m_secretCode.alpha = MathF.Min(1, m_secretCode.alpha + delta.length * SECRET_ALPHA_PER_PIXEL);
        m_redeemButton.OnAction = () =>
        {
            if (m_redeeming is null or { HasFinished: true })
                m_redeeming = DelegateTask.Run(RedeemRoutine());
        };
    }

    protected override void OnShow()
    {
        m_input.limit = s_codeLength;
        m_input.value = "";
        m_secretCode.alpha = 0;
        // Without a session or a configured text the label stays empty, and rubbing it shows
        // nothing.
        m_secretCode.text = GameCore.Instance?.Session?.ClientConfig?.SecretCodePromoWindowPart ?? "";
        UpdateButton();
    }

    protected override Action GetChoice()
    {
        // The text is read now and put back when the action runs. That has to be after OnShow,
        // which empties the field.
        string typed = m_input.value;
        return () => m_input.value = typed;
    }

    /// <summary>
    /// Only success closes the window, once its message is clicked; after a refusal it stays open
    /// for another try. An unmet condition is told in the server's own words, and without a message
    /// from the server it falls to the general failure.
    /// </summary>
    internal void ShowResult(ServerResponseCodes response, LocalizedString? message)
    {
        switch (response)
        {
            case ServerResponseCodes.OK:
                Tell("PromoCodeWindow_Redeemed", Close);
                break;
            case ServerResponseCodes.PromoConditionNotMatched when message != null:
                if (message.FindStringForCurrentLanguage() is { } text)
                    ModalWindowManager.Instance.AddModalTask<MessageWindow>(window => window.Text = text);
                break;
            case ServerResponseCodes.PromoCodeExpired:
                Tell("PromoCodeWindow_OutOfDate");
                break;
            case ServerResponseCodes.PromoCodeAlreadyRedeemed:
                Tell("PromoCodeWindow_AlreadyRedeemed");
                break;
            default:
                Tell("PromoCodeWindow_FailedToRedeem");
                break;
        }
    }

    private static void Tell(string key, Action? onClick = null) =>
        ModalWindowManager.Instance.AddModalTask<MessageWindow>(window =>
        {
            window.MessageKey = key;
            window.OnClick = onClick;
            // A message without an action counts as a refusal, so a success must always pass one.
            window.IsRefusal = onClick == null;
        });
}
