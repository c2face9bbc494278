/*
 * Tells the player's level and the level a feature needs, with a button to the VIP store.
 * SetContent only stores the values, and OnFill turns them into text, so it has to be called
 * before the window fills. The description is looked up by a key made from the DescType.
 */
namespace Game.UI;

/// <summary>Says which Patron level a feature needs, and leads to where one gains it.</summary>
public sealed class VipLevelWindow : Window
{
    [Serialize] private UILabel m_description = null!;
    [Serialize] private UILabel m_currentLevel = null!;
    [Serialize] private UILabel m_requiredLevel = null!;
    [Serialize] private UIButton2 m_increaseButton = null!;

    private DescType m_type;
    private int m_current;
    private int m_required;

    /// <summary>
    /// The numbers are part of the text keys, so changing one points it at another text.
    /// </summary>
    public enum DescType { Default = 0, Raid = 1, Store = 2 }

    [TextKeys]
    private static IEnumerable<string> TextKeys => Enum.GetValues<DescType>().Select(KeyOf);

    /// <summary>A feature without a text of its own gets the general one.</summary>
    public static string GetDescription(DescType type) =>
        TextStorage.TryGetTextSafe(KeyOf(type), out string? text)
            || TextStorage.TryGetTextSafe(KeyOf(DescType.Default), out text) ? text : "";

    public void SetContent(DescType type, int currentLevel, int requiredLevel)
    {
        m_type = type;
        m_current = currentLevel;
        m_required = requiredLevel;
    }

    protected override void OnInit()
    {
        OnBackgroundClick(Hide);
        BindInputEvent(InputEvent.ButtonBack, Hide);
        // This window is hidden first, and only then is the store opened.
        m_increaseButton.OnAction = () =>
        {
            Hide();
            VIPStore.Open();
        };
    }

    protected override void OnFill()
    {
        m_description.text = GetDescription(m_type);
        m_currentLevel.SetTextById("VipDialogWindow_Level", m_current);
        m_requiredLevel.SetTextById("VipDialogWindow_Level", m_required);
    }

    [Sample]
    private static void Shop(VipLevelWindow window) => window.SetContent(DescType.Store, 0, 3);

    /// <summary>
    /// Store, for example, gives VipDialogWindow_Desc_2.
    /// </summary>
    private static string KeyOf(DescType type) => $"VipDialogWindow_Desc_{(int)type}";
}
