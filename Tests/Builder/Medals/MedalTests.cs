using Builder;

namespace Tests;

public sealed class MedalTests
{
    [TestCase("8", true)]
    [TestCase("-8", false, TestName = "what is sunk is dark where the light comes from")]
    public void ASlopeIsLitAsItLies(string bevel, bool isRaised)
    {
        Film medal = Medal.Strike($"""
            <svg xmlns="http://www.w3.org/2000/svg" width="256" height="256">
              <path d="M28 28H228V228H28Z" fill="#808080" data-bevel="{bevel}"/>
            </svg>
            """);

        float left = medal[64, 256].r, face = medal[256, 256].r, right = medal[447, 256].r;
        Assert.That((left > face, face > right), Is.EqualTo((isRaised, isRaised)));
        Assert.That((medal[20, 20].a, medal[256, 256].a), Is.EqualTo((0f, 1f)));
    }
}
