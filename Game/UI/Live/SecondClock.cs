namespace Game.UI;

/// <summary>Strikes once a second of real time, and at the first question: for countdowns that a window writes itself.</summary>
public struct SecondClock
{
    private double m_next;

    public bool HasStruck()
    {
        if (Time.real < m_next)
            return false;

        m_next = Time.real + 1;
        return true;
    }
}
