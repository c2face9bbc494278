/*
 * Strikes a bevelled square from an SVG and compares the brightness of its left slope, flat face
 * and right slope, which must fall from left to right when raised and not when sunk.
 */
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

        // With the centre at 512 a unit of the drawing is 4 pixels, so the plate spans 112 to 912
        // and its bevels are 32 wide; 128 and 895 lie in the middle of them.
        float left = medal[128, 512].r, face = medal[512, 512].r, right = medal[895, 512].r;
        Assert.That((left > face, face > right), Is.EqualTo((isRaised, isRaised)));
        Assert.That((medal[40, 40].a, medal[512, 512].a), Is.EqualTo((0f, 1f)));
    }
}
