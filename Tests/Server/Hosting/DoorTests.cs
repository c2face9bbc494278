/*
 * Fills a Door with visitors from chosen addresses and checks whom it sends away. Enter hands the
 * door a callback that notes the address in m_sentAway, so the list shows the address of each
 * visitor put out, in order.
 */
using System.Net;
using Server;

namespace Tests;

/// <summary>Who leaves when there are more connections than the server has files for.</summary>
public sealed class DoorTests
{
    private static readonly IPAddress s_home = IPAddress.Parse("10.0.0.1"), s_crowded = IPAddress.Parse("10.0.0.2");

    private readonly List<IPAddress> m_sentAway = [];
    private Door m_door = null!;

    /// <summary>
    /// The fixture is shared by its tests, so the list is emptied and the door made anew.
    /// </summary>
    [SetUp]
    public void Open()
    {
        m_sentAway.Clear();
        m_door = new Door("word");
    }

    [TestCase(true)]
    [TestCase(false)]
    public void ANewcomerStaysHoweverManyConnectionsSomebodyElseOpens(bool isInvited)
    {
        Enter(s_crowded, count: 550, isInvited);
        Enter(s_home, count: 1, isInvited: false);
        // Twice what the door holds, so it must send many away while the single newcomer is
        // inside.
        Enter(s_crowded, count: 2 * Door.MOST_VISITORS, isInvited);

        Assert.That(m_sentAway, Has.Count.GreaterThan(1000).And.All.EqualTo(s_crowded));
    }

    [Test]
    public void AHouseholdOfFriendsStaysHoweverManyStrangersCome()
    {
        Enter(s_home, count: 60, isInvited: true);
        // Each stranger has another address: i = 250 gives 10.1.2.50. None is that of the
        // household.
        for (int i = 0; i < 2 * Door.MOST_VISITORS; i++)
            Enter(new IPAddress([10, 1, (byte)(i / 100), (byte)(i % 100)]), count: 1, isInvited: false);

        Assert.That(m_sentAway, Has.Count.GreaterThan(500).And.None.EqualTo(s_home));
    }

    private void Enter(IPAddress address, int count, bool isInvited)
    {
        for (int i = 0; i < count; i++)
        {
            Visitor visitor = m_door.Enter(address, () => m_sentAway.Add(address));
            if (isInvited)
                visitor.Welcome();
        }
    }
}
