namespace Game.UI;

/// <summary>What a level's card says of one of its two rewards.</summary>
/// <param name="CanClaim">The player may take it now.</param>
/// <param name="IsTaken">Its tick shows.</param>
public readonly record struct LevelMarks(bool CanClaim, bool IsTaken, float Alpha)
{
    public const float CLAIMED_ALPHA = 0.25f, LOCKED_ALPHA = 0.58f;

    /// <param name="isOpen">The free track always is; the elite one once its pass has been bought.</param>
    public static LevelMarks Of(BattlepassState state, int number, SecureItemPack reward, bool isClaimed, bool isOpen)
    {
        bool isReached = state.Level >= number;
        bool waits = isReached && state.ClaimedLevel < number && !isClaimed;
        float alpha = !isReached ? LOCKED_ALPHA : isClaimed ? CLAIMED_ALPHA : 1;
        return new LevelMarks(waits && isOpen && !reward.IsEmpty, isReached && isClaimed && isOpen && !reward.IsEmpty, alpha);
    }
}
