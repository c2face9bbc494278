using State = Game.Modes.QuestStates.State;

namespace Game.Modes;

/// <summary>What the player has earned but not claimed while there was time: it waits in his mail.</summary>
internal sealed class UnclaimedRewards
{
    /// <summary>The start of the keys of the letter's texts. Letters that wait know them by it.</summary>
    private const string LETTER = "UnclaimedRewards";

    private readonly List<SecureItemPack> m_items = [];
    private int m_experience;

    [TextKeys] private static IEnumerable<string> Texts => [$"{LETTER}From", $"{LETTER}Subject", $"{LETTER}Content"];

    /// <summary>Notes a quest that is about to be forgotten or to start again.</summary>
    public void Add(BaseQuest? quest, State state)
    {
        // The harbour's fuel is for whoever comes at its hours: nothing was done for it.
        if (state != State.Completed || quest is null or { Condition: null or EmptyCondition })
            return;

        m_items.AddRange(quest.Reward);
        if (QuestState.GetJourneySteps(quest) is > 0 and var steps)
            m_items.Add(new SecureItemPack(CurrencyStorage.Const.BattlepassExpId, steps));
        m_experience += quest.RewardExp;
    }

    public void Add(SecureItemPack reward) => m_items.AddRange(ItemHelper.Process(reward));

    /// <summary>
    /// Sends what was noted, together with what waits from before, so that whoever was away finds one letter. Experience needs none.
    /// </summary>
    public void Send()
    {
        PlayerData player = PlayerData.Current;
        if (m_items.Count > 0)
        {
            foreach (GenericMessage letter in player.Mail.OfType<GenericMessage>().Where(IsWaiting).ToList())
            {
                m_items.InsertRange(0, letter.Items ?? []);
                player.RemoveMail(letter.GenerateId());
            }

            player.AddToMailFromSystem(new GenericMessage { LocPrefix = LETTER, Items = ItemHelper.Merge(m_items) });
        }

        player.AddExperience(m_experience);
        if (m_items.Count > 0 || m_experience > 0)
            DataSync.CommitAll();
    }

    private static bool IsWaiting(GenericMessage letter) => letter is { LocPrefix: LETTER, HasClaimed: false };
}
