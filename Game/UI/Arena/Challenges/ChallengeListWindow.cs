/*
 * Lists the challenges that are not hidden, not over and not ship graveyards, split by BigSlot
 * between two sets of cards. UpdateContent fills both sets on show and when tries are restored,
 * and a click pushes the ChallengeWindow with the progress of that card. Meanwhile FollowTime
 * visits the active cards once a second, lets them refresh themselves, and rebuilds both sets when
 * a limit has run out.
 */
namespace Game.UI;

/// <summary>The challenges on offer. Those with a date open by themselves while one looks.</summary>
public sealed class ChallengeListWindow : Window
{
    [Serialize] private List<ChallengeWidget> m_bigChallenges = [], m_smallChallenges = [];

    /// <summary>
    /// Joined once in OnInit. Fill never asks for more cards than its list holds, so FollowTime
    /// finds the filled ones here.
    /// </summary>
    private List<ChallengeWidget> m_allChallenges = [];

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        m_allChallenges = [.. m_bigChallenges, .. m_smallChallenges];
    }

    protected override void OnShow()
    {
        UpdateContent();
        // Stopping first keeps a second show without a hide between from leaving two routines
        // running.
        StopRoutines();
        StartRoutine(FollowTime());
        Listen(() => Campaign.OnTriesRestored += UpdateContent, () => Campaign.OnTriesRestored -= UpdateContent);
    }

    protected override void OnHide() => StopRoutines();

    [Sample]
    private static void Typical(ChallengeListWindow window) => PlayerData.Current.Level = 22;

    private static void Open(ChallengeProgress? progress)
    {
        SoundManager.Instance.PlaySoundOneShot(SoundType.Common_DefaultClick);
        WindowStack.Instance?.Push<ChallengeWindow>(window => window.Challenge = progress);
    }

    private void UpdateContent()
    {
        int now = TimeManager.CurrentTime;
        List<ChallengeData> offered = Challenge.Storage.List.FindAll(data =>
            !data.IsHidden && data.Mode != ChallengeData.EMode.ShipGraveyard && !data.TimeLimit.IsOver(now));
        Fill(m_bigChallenges, offered.FindAll(data => data.BigSlot));
        Fill(m_smallChallenges, offered.FindAll(data => !data.BigSlot));
    }

    private static void Fill(List<ChallengeWidget> cards, List<ChallengeData> challenges) =>
        UIHelper.InitWidgets(cards, Math.Min(cards.Count, challenges.Count), (i, card) =>
        {
            ChallengeProgress? progress = Challenge.Instance.GetProgress(challenges[i].Id);
            card.SetContent(progress);
            card.OnClickHandler = () => Open(progress);
        });

    private IEnumerator FollowTime()
    {
        while (true)
        {
            foreach (ChallengeWidget card in m_allChallenges.Where(card => card.obj.activeSelf))
            {
                if (card.Challenge?.Data?.TimeLimit is not TimeLimits { IsEmpty: false } limit)
                    continue;

                if (limit.IsOver(TimeManager.CurrentTime))
                {
                    UpdateContent();
                    // The rebuild has just refilled the cards and may have switched some off, so
                    // this pass ends here and the next one starts afresh a second later.
                    break;
                }

                card.CheckTimeLimit();
            }

            yield return Wait.Seconds(1);
        }
    }
}
