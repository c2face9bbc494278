namespace Game.UI;

/// <summary>Has the autopilot fight one or several rounds. Its price is stamina and a ticket for each.</summary>
public sealed class RaidButton : Form
{
    [Serialize] private UIButton2 m_button = null!;
    [Serialize] private UILabel m_rounds = null!, m_stamina = null!, m_tickets = null!;

    public UIButton2 Button => m_button;

    public void ShowPrice(int rounds, int staminaCost)
    {
        m_rounds.SetTextById("BriefingWindow_raidx", rounds);
        m_stamina.obj.SetActive(staminaCost > 0);
        m_stamina.text = Figures.Text($"{rounds * staminaCost}[Symbol_Stamina]");
        m_tickets.obj.SetActive(rounds > 0);
        m_tickets.text = Figures.Text($"{rounds}[Symbol_RaidTicket]");
    }
}
