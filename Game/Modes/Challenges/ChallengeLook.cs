namespace Game.Modes;

/// <summary>How a challenge looks and sounds: the ship graveyard has the music of the bosses.</summary>
public sealed class ChallengeLook : BattleLook
{
    public override MusicType Music => Challenge.CurrentMode == Challenge.Mode.ShipGraveyard ? MusicType.Battle_Boss : MusicType.Battle_01;

    public override void OpenPage(Challenge.Mode kind)
    {
        if (kind == Challenge.Mode.Challenge)
            WindowStack.Create().Push<ChallengeListWindow>();
        else if (kind == Challenge.Mode.ShipGraveyard)
            WindowStack.Create().Push<ShipGraveyardWindow>();
    }

    public override ResultWindow AfterVictory(BattleResult result) => ResultWindow.PlainVictory(showPlayerExperience: false);
}
