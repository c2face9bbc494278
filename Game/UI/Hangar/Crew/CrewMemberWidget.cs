/*
 * Shows one officer's card and runs its main button, whose effect depends on the state of his
 * training. Setup stores his id and wires the buttons; UpdateContent then redraws the card and
 * restarts the countdown if a training is running. OnUpgradeButton leads to Begin, OpenBoosts,
 * Collect or Explain, and the paths that change the officer come back to UpdateContent. The
 * countdown ends there too, so the button changes when a training finishes, without a tap. Setup
 * has to come first, because the record is found by the stored id.
 */
using Answer = Game.Core.Crew.CanUpgradeResult;

namespace Game.UI;

/// <summary>The card of an officer: his face, his stars, and the one thing that can be done with him now.</summary>
public sealed class CrewMemberWidget : Form
{
    private const float STAR_SECONDS = 0.15f;
    /// <summary>
    /// A star's five levels share the full circle: 360 / 5 = 72.
    /// </summary>
    private const int DEGREES_PER_PART = 72;

    private static readonly Event[] s_fillStar = [Event.Custom10, Event.Custom11, Event.Custom12, Event.Custom13, Event.Custom14];
    private static readonly Event[] s_glowOfStar = [Event.Custom15, Event.Custom16, Event.Custom17, Event.Custom18, Event.Custom19];

    [Serialize] private Sprite m_icon = null!;

    /// <summary>Tints the face while nothing can be done with the officer.</summary>
    [Serialize] private Color m_restingColor = Color.gray;
    [Serialize] private UILabel m_name = null!;
    [Serialize] private UILabel m_percent = null!;
    [Serialize] private UILabel m_currency = null!;
    [Serialize] private UIButton2 m_searchCurrencyButton = null!;
    [Serialize] private UILabel m_rank = null!;

    // A star holds five levels. The epic ones go on where the others are full.
    [Serialize] private List<Sprite> m_stars = [];
    [Serialize] private List<Sprite> m_starsEpic = [];

    /// <summary>Its child shines on the fifth of a star that was just gained.</summary>
    [Serialize] private Transform m_starGlowFx = null!;
    [Serialize] private UIButton2 m_upgradeButton = null!;
    [Serialize] private UILabel m_upgradeButtonLabel = null!;
    [Serialize] private SceneObject m_upgradingGroup = null!;
    [Serialize] private UILabel m_upgradeStateLabel = null!;
    [Serialize] private UISlicedProgressBar m_upgradeProgressBar = null!;
    [Serialize] private Transform m_upgradeProgressBarFx = null!;
    [Serialize] private UILabel m_upgradeTimer = null!;

    /// <summary>Lies over the button of a finished training.</summary>
    [Serialize] private SceneObject? m_finishedFx;

    private int m_memberId = -1;
    /// <summary>
    /// Kept so that a refresh or a disabled card can stop the countdown; two at once would both
    /// write the timer and the bar.
    /// </summary>
    private Routine? m_timerRoutine;

    private static Crew Crew => PlayerData.Current.Crew;
    private static CrewStorage.Constants Rules => CrewStorage.Const;

    /// <summary>A resynchronisation replaces the record, so it is looked up at each use.</summary>
    private CrewMember? Member => Crew.GetMemberWithId(m_memberId);

    /// <summary>
    /// The handlers are assigned, not added, so setting the card up again for another officer
    /// leaves one action on each button.
    /// </summary>
    public void Setup(CrewMember member)
    {
        m_memberId = member.Id;
        UIHelper.TrySetSprite(m_icon, member.Data?.Icon);
        m_searchCurrencyButton.OnAction = ShowExperienceOffer;
        m_upgradeButton.OnAction = OnUpgradeButton;
        UpdateContent();
    }

    public void UpdateContent()
    {
        StopRoutine(m_timerRoutine);
        // Without a record or its data the card keeps what it showed before, with the countdown
        // stopped.
        if (Member is not { Data: { } data } member)
            return;

        m_name.text = data.Name;
        m_rank.text = Figures.Grouped(data.Rank);
        m_icon.color = member.IsUpgrading || Crew.CanUpgradeMember(member) == Answer.Ok ? Color.white : m_restingColor;
        m_percent.text = Figures.Text($"+{Figures.Exact(member.GetBonusPercent())}%");
        m_currency.obj.SetActive(!member.IsMaxLevel);
        m_searchCurrencyButton.obj.SetActive(!member.IsMaxLevel);
        m_upgradeButton.obj.SetActive(!member.IsMaxLevel);
        // At the top level the cost is hidden and not looked up. Below it the cost is found by the
        // current level: 120 held against a cost of 300 reads 120/300.
        if (!member.IsMaxLevel && Rules.GetRankConfig(data.Rank) is { } costs)
        {
            int held = PlayerData.Current.Inventory.GetCount(Rules.ExpCurrencyId);
            m_currency.text = $"{Figures.Grouped(held)}/{Figures.Grouped(costs.GetCostConfig(member.Level).StartCost)}";
        }

        Light(m_stars, member.Level, firstStar: 0);
        // The count of stars carries on: after three ordinary ones, the first epic star is number
        // 3 and begins to fill at level 16.
        Light(m_starsEpic, member.Level, firstStar: m_stars.Count);
        ShowTraining(member);
    }

    public void OnUpgradeButton()
    {
        if (Member is not { } member)
            return;

        // Finished is tested before upgrading, because both can hold at once; the other way round,
        // a tap on a finished training would open the boosts instead of collecting the level.
        if (member.IsUpgradeFinished)
            Collect(member);
        else if (member.IsUpgrading)
            OpenBoosts();
        else if (Crew.CanUpgradeMember(member) is var answer && answer == Answer.Ok)
            Begin(member);
        else
            Explain(answer);
    }

    /// <summary>Lists who gives drill hours, plain or in packs.</summary>
    internal static void ShowExperienceOffer() => UIHelper.ShowItemOffer(Rules.ExpCurrencyId, showMinCampaignLevel: true,
        [Rules.ExpCurrencyId, Rules.SmallExpPackId, Rules.MediumExpPackId, Rules.BigExpPackId]);

    protected override void OnEnabled()
    {
        m_starGlowFx.obj.SetActive(false);
        foreach (Event fill in s_fillStar)
            SampleAnimation(fill, SampleMethod.FirstFrame);
    }

    protected override void OnDisabled()
    {
        StopRoutine(m_timerRoutine);
        m_timerRoutine = null;
    }

    /// <summary>
    /// Each star takes its share of the level: at level 7, star 0 gets 1.4, clamped to 1, star 1
    /// gets 0.4, and star 2 gets -0.6, clamped to 0.
    /// </summary>
    private static void Light(List<Sprite> stars, int level, int firstStar)
    {
        for (int i = 0; i < stars.Count; i++)
        {
            stars[i].invert = true;
            stars[i].fillAmount = CrewFigures.GetStarFill(level, firstStar + i);
        }
    }

    private static void Explain(Answer refusal)
    {
        string? text = refusal switch
        {
            Answer.NeedRank => TextStorage.GetText("CrewWindow_UpgradePreviousRank"),
            Answer.NeedMaxCycleLevel => TextStorage.GetText("CrewWindow_UpgradeNextRanks"),
            Answer.NeedVIPLevelFor2Upgrades => TextStorage.GetText("CrewWindow_UpgradeVIPLevel", 2, Rules.TwoUpgradesVipLevel),
            Answer.NeedVIPLevelFor3Upgrades => TextStorage.GetText("CrewWindow_UpgradeVIPLevel", 3, Rules.ThreeUpgradesVipLevel),
            Answer.MaxUpgrades => TextStorage.GetText("CrewWindow_UpgradeVIPLevel_Max"),
            _ => null,
        };
        // An answer with no text above opens no window.
        if (text is not null)
            new WindowTask<MessageWindow>(message => message.Text = text).Run();
    }

    private void ShowTraining(CrewMember member)
    {
        bool isFinished = member.IsUpgradeFinished, isRunning = member.IsUpgrading && !isFinished;
        m_upgradingGroup.SetActive(member.IsUpgrading);
        m_upgradeTimer.obj.SetActive(isRunning);
        m_upgradeProgressBarFx.obj.SetActive(isRunning);
        m_finishedFx?.SetActive(isFinished);
        m_upgradeStateLabel.SetTextById(isFinished ? "CrewWindow_Upgrade_Finished" : "CrewWindow_Upgrading");
        m_upgradeProgressBar.SetValue(member.UpgradeProgress01);
        m_upgradeButtonLabel.SetTextById(
            isFinished ? "CrewWindow_Upgrade_Finish" : isRunning ? "CrewWindow_Upgrade_Boost" : "CrewWindow_Upgrade");
        m_timerRoutine = isRunning && live ? StartRoutine(CountDown()) : null;
    }

    private IEnumerator CountDown()
    {
        // The record is looked up on each pass, so a boost or a replaced record shows without a
        // restart. The -1 makes the first pass write the timer; later ones write it only when the
        // seconds change.
        for (int shown = -1; Member is { IsUpgrading: true, IsUpgradeFinished: false } member;)
        {
            if (member.UpgradeTimeLeft is var left && left != shown)
            {
                shown = left;
                m_upgradeTimer.text = UIHelper.TimeSpanToString(TimeSpan.FromSeconds(left), withDays: false);
                m_upgradeProgressBar.SetValue(member.UpgradeProgress01);
            }

            float width = m_upgradeProgressBar.localSize.x;
            // The effect rides on the end of the filled part, measured from the bar's middle: at
            // width 200 and value 0.25 it stands at 50 - 100 = -50.
            m_upgradeProgressBarFx.localPosition = new Vector3(width * m_upgradeProgressBar.getValue() - width / 2, 0, 0);
            yield return null;
        }

        // Cleared first, or UpdateContent would stop the very routine that is calling it.
        m_timerRoutine = null;
        UpdateContent();
    }

    private void Begin(CrewMember member)
    {
        if (!member.PayAndUpgradeLevel())
        {
            ShowExperienceOffer();
            return;
        }

        DataSync.SaveSoon();
        UpdateContent();
        // The other cards are redrawn too, since a training begun here can change whether they may
        // start one.
        InParents<CrewWindow>()?.UpdateContent();
    }

    private void OpenBoosts()
    {
        int memberId = m_memberId;
        WindowStack.Instance?.Push<CrewUpgradeBoostWindow>(window =>
        {
            // The page comes back to the top after an offer of gold, and by then another record may hold the officer.
            if (Crew.GetMemberWithId(memberId) is not { } current)
                return;

            window.Setup(current);
            // The boost window calls this once and then drops it; later boosts reach the card
            // through CountDown.
            window.OnBoost = UpdateContent;
        });
    }

    private void Collect(CrewMember member)
    {
        member.FinishUpgrade();
        // Saved before the effects start, so the new level doesn't wait for them.
        DataSync.LocalSaveAll();
        StartRoutine(PlayUpgradeEffects(member));
    }

    private IEnumerator PlayUpgradeEffects(CrewMember member)
    {
        CrewWindow? window = InParents<CrewWindow>();
        if (member.Data is { } data)
            window?.PlayUpgradesFx(transform.position, CrewFigures.GetGains(data));

        // The stars and the button show the new level from the start; the effects only point at it.
        UpdateContent();
        window?.UpdateContent();
        int star = CrewFigures.GetStar(member.Level);
        // Hidden during the wait, or a glow from an earlier level would go on shining on its old
        // star.
        m_starGlowFx.obj.SetActive(false);
        PlayAnimation(s_fillStar[star % s_fillStar.Length]);
        yield return Wait.Seconds(STAR_SECONDS);

        // The remainder turns a running star number into a place in its list: with three ordinary
        // stars, star 4 is epic star 1. If the list has no such star, the glow is left out.
        if ((star < m_stars.Count ? m_stars : m_starsEpic).ElementAtOrDefault(star % m_stars.Count) is not { } lit)
            yield break;

        // The parent is set first, because the position and scale that follow are relative to the
        // star.
        m_starGlowFx.SetParent(lit.transform, keepWorld: false);
        m_starGlowFx.localPosition = Vector3.zero;
        m_starGlowFx.localScale = Vector3.one;
        // Level 8 is part 2 of star 1, so the child turns by 144 degrees.
        m_starGlowFx.GetChild(0).localEulerAngles = new Vector3(0, 0, DEGREES_PER_PART * CrewFigures.GetStarPart(member.Level));
        m_starGlowFx.obj.SetActive(true);
        PlayAnimation(s_glowOfStar[star % s_glowOfStar.Length]);
    }
}
