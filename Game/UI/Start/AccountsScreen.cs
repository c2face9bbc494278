namespace Game.UI;

/// <summary>The channel's own question after a logout: which account to go on with. It lies over the loading screen.</summary>
public sealed class AccountsScreen : StartScreen
{
    private const string TEMPLATE = "prefabs/UI/AccountsScreen";

    [Serialize] private AccountRow m_row = null!;
    [Serialize] private UIButton2 m_newButton = null!;

    /// <param name="onChosen">Called once; null asks for a new account.</param>
    public static void Show(IReadOnlyList<LocalAccounts.Account> accounts, Action<LocalAccounts.Account?> onChosen)
    {
        SceneObject screen = Clone(
            Assets.BuiltIn<SceneObject>(TEMPLATE) ?? throw new IOException($"The built-in \"{TEMPLATE}\" is missing"));
        screen.keep = true;
        screen.Get<AccountsScreen>()!.Fill(accounts, onChosen);
    }

    private void Fill(IReadOnlyList<LocalAccounts.Account> accounts, Action<LocalAccounts.Account?> onChosen)
    {
        m_newButton.OnAction = () => Choose(null);
        foreach (LocalAccounts.Account account in accounts)
            Clone(m_row, m_row.transform.parent).Show(Names.Escape(Names.GetPlayerNameValidated(account.Name)), () => Choose(account));

        void Choose(LocalAccounts.Account? account)
        {
            Destroy(obj);
            onChosen(account);
        }
    }
}

/// <summary>One account.</summary>
public sealed class AccountRow : Component
{
    [Serialize] private UIButton2 m_button = null!;
    [Serialize] private UILabel m_name = null!;

    /// <param name="name">Ready for a label.</param>
    /// <param name="onChosen">Runs when it is clicked.</param>
    public void Show(string name, Action onChosen)
    {
        obj.SetActive(true);
        m_name.text = name;
        m_button.OnAction = onChosen;
    }
}
