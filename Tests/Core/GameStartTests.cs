namespace Tests;

public sealed class GameStartTests : EngineTest
{
    // Reading ahead passes over a wrong path in silence, and the start would merely be slow again.
    [Test]
    public void WhatIsReadAheadForTheFirstPictureExists() => Assert.That(GameStart.s_firstPictures, Is.SubsetOf(Assets.builtIn!.paths));
}
