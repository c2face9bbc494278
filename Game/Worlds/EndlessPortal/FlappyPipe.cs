/*
 * Moves one gate to the left on each fixed step, and puts it back at MaxX with a new height and
 * coin once it is beyond MinX. FlappyGame calls ResetScored for the first coins and at a restart;
 * the gate calls it itself when it is used again.
 */
namespace Game.Worlds;

/// <summary>A gate of the Endless Portal: two pylons with a gap, and perhaps a coin in it. It drifts by, and then comes again.</summary>
public sealed class FlappyPipe : Component
{
    private const float COIN_SCALE = 2;
    private const float COIN_SHRINK_SECONDS = 0.1f;

    [Serialize] private MeshRenderer m_coin = null!;
    [Serialize] private Material m_gold = null!;
    [Serialize] private Material m_silver = null!;

    private bool m_isScored;

    public FlappyGame.Coin HostedCoin { get; private set; }

    public void ResetScored(FlappyGame.Coin coin)
    {
        m_isScored = false;
        HostedCoin = coin;
        // A shrink still under way would go on pulling the new coin's scale to zero.
        KzTween.Stop(m_coin.transform, KzTween.Type.ScaleTo);
        m_coin.transform.localScale = Vector3.one * (coin == FlappyGame.Coin.None ? 0 : COIN_SCALE);
        m_coin.material = coin == FlappyGame.Coin.Gold ? m_gold : m_silver;
    }

    protected override void OnFixedStep()
    {
        if (FlappyGame.Instance is not { } game)
            return;

        if (transform.position.x < game.MinX)
        {
            transform.JumpTo(new Vector3(game.MaxX, game.NextY, transform.position.z));
            ResetScored(game.NextCoin);
        }
        else
        {
            transform.position += Vector3.left * (game.PipeSpeed * Time.fixedDelta);
        }

        if (m_isScored || transform.position.x >= game.XPosScore)
            return;

        m_isScored = true;
        // IncrementScore stands first because gates without a coin must be counted too; the other
        // way round, the score and NextCoin would miss them.
        if (game.IncrementScore(HostedCoin) && HostedCoin != FlappyGame.Coin.None)
            KzTween.ScaleTo(m_coin.transform, Vector3.zero, COIN_SHRINK_SECONDS);
    }
}
