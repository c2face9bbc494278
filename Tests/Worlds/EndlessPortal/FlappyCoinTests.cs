/*
 * Checks the rule that gives each gate its coin, first by asking CoinForIndex and then on the
 * pipes of a running game up to gate 200.
 */
namespace Tests;

public sealed class FlappyCoinTests : GameTest
{
    [Test]
    public void EveryGateCarriesTheCoinOfItsNumber()
    {
        Enter(GameState.Flappy);
        FlappyGame game = FlappyGame.Instance!;
        game.MaxScore = 7;
        game.ResetCoins();
        // These are gates 6 to 15 with a best score of 7: nothing up to 7, then silver, with gold
        // at 10 and 15.
        Assert.That(Enumerable.Range(6, 10).Select(game.CoinForIndex), Is.EqualTo(new[]
        {
            FlappyGame.Coin.None, FlappyGame.Coin.None, FlappyGame.Coin.Silver, FlappyGame.Coin.Silver, FlappyGame.Coin.Gold,
            FlappyGame.Coin.Silver, FlappyGame.Coin.Silver, FlappyGame.Coin.Silver, FlappyGame.Coin.Silver, FlappyGame.Coin.Gold,
        }));

        // Nobody steers, so most gates pass after the crash. They are numbered all the same.
        game.StartGame();
        var places = game.Pipes.ToDictionary(static pipe => pipe, static pipe => pipe.transform.position.x);
        int number = game.Pipes.Count;
        while (number < 200)
        {
            Frames();
            foreach (FlappyPipe pipe in game.Pipes)
            {
                float x = pipe.transform.position.x;
                // Pipes drift to smaller x, so a larger x means that the pipe was moved back to
                // the far end as the next gate.
                if (x > places[pipe])
                    Assert.That(pipe.HostedCoin, Is.EqualTo(game.CoinForIndex(++number)), $"gate {number}");
                places[pipe] = x;
            }
        }

        Assert.That(game.IsOver, "a ship that nobody steers hits a pylon");
    }
}
