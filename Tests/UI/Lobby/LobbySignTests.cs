using System.Reflection;

namespace Tests;

/// <summary>What the lobby says of a page, the page says itself.</summary>
public sealed class LobbySignTests : UITest
{
    private const int LEVEL = 60;

    // A sign of the lobby, the door that it stands on, the page behind it, and what that shows if and only if the sign is right.
    private static readonly (string Sign, string Door, string Page, string Proof)[] s_doors =
    [
        ("LobbyWindow.m_mailNotif", "LobbyWindow.m_mail", "MailWindow", "MailListNode.m_newFrame"),
        ("LobbyWindow.m_dailyQuestsNotif", "LobbyWindow.m_dailyQuests", "DailyQuestsWindow", "DailyQuestItem.m_claimButton"),
        ("LobbyWindow.m_eventsNotif", "LobbyWindow.m_events", "NewGameplayEventsWindow", "NewGameplayEventSlot.m_notif"),
        ("LobbyWindow.m_vipStoreNotif", "LobbyWindow.m_vipStore", "VIPStore", "Category._notification"),
        ("LobbyWindow.m_inGameActivitiesNotif", "LobbyWindow.m_inGameActivities", "InGameActivitiesWindow",
            "InGameActivityCategoryItem.m_notification"),
        ("LobbyWindow.m_titanActive", "BossSlot", "TitanWindow", "TitanWindow.m_battlePanel"),
        ("LobbyWindowSpaceLootState.m_readyToClaimState", "RewardsSlot", "SpaceLootWindow", "SpaceLootWindow.m_claimLoot"),
        ("LobbyWindow.m_battlePassNotif", "LobbyWindow.m_battlePass", "BattlepassWindow", "NotificationWidget"),
        ("LobbyWindow.m_dailySpecialPacksNotif", "LobbyWindow.m_dailySpecialPacks", "DailySpecialPacksWindow",
            "DailySpecialPackItem.m_freeLook"),
        ("LobbyWindow.m_containersNotif", "ContainerSlot", "ContainersWindow", "NotificationWidget"),
    ];

    private static PlayerData Me => PlayerData.Current;

    [TestCase(false, TestName = "right after the start")]
    [TestCase(true, TestName = "after a minute in which mail has come and quests were won")]
    public void EverySignOfTheLobbyIsKeptByThePageBehindIt(bool hasNews)
    {
        BeginWithEveryShip();
        Me.Tutorial.SetAllProgressCompleted();
        Me.Level = LEVEL;
        SampleEvents.Run(EventActivity.EventHistory);
        SampleModes.Titan(durability01: hasNews ? 0 : 1);
        UIHandlers.Init();
        Enter(GameState.Lobby);
        Modals.RemoveAllTasks();
        if (hasNews)
        {
            SampleMail.Fill();
            SampleQuests.Prepare();
            Seconds(60);
        }

        string[] broken = [.. s_doors.Where(door => !IsKept(door)).Select(door => door.Sign)];
        Assert.That(broken, Is.Empty);
    }

    private static bool IsKept((string Sign, string Door, string Page, string Proof) door)
    {
        bool isPromised = IsShown("LobbyWindow", door.Sign);
        Play($"click {door.Door}\nwait {door.Page} 30");
        bool isThere = IsShown(door.Page, door.Proof);
        Play("key Escape");
        foreach (Window staying in UI.ActiveWindows.Where(window => window.name == door.Page).ToArray())
            staying.Close();
        Settle();
        return isPromised == isThere;
    }

    /// <param name="path">A class, or one of its fields.</param>
    private static bool IsShown(string window, string path)
    {
        string[] names = path.Split('.');
        return UI.ActiveWindows.Where(open => open.name == window).SelectMany(open => open.All<Component>()).Where(part => part.GetType().Name == names[0])
            .Select(part => names.Length == 1 ? part
                : part.GetType().GetField(names[1], BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(part))
            .Any(shown => shown switch
            {
                UIButtonBase button => button is { isEnabled: true, obj.active: true },
                Component part => part.obj.active,
                SceneObject part => part.active,
                _ => false,
            });
    }
}
