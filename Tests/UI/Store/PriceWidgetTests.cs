/*
 * Builds price tags and price labels from small markup fragments and checks the text, colour,
 * tooltip and button plate that follow from a price. The tests show the markup, look widgets up by
 * the name given in it, hand them a price and read the result back from the label or the enclosing
 * button. PlayerStart.Begin comes before the markup wherever a test reads the player's data. Make
 * is the short way to a single tag named "price".
 */
namespace Tests;

public sealed class PriceWidgetTests : UITest
{
    /// <summary>
    /// Each case gives the extra attributes of the tag, the price, and the text that Shows must
    /// return. A null price has to give "Error" and not an exception.
    /// </summary>
    private static readonly TestCaseData[] s_prices =
    [
        new TestCaseData("", null).Returns("Error"),
        new TestCaseData("", new FreePrice()).Returns("Free"),
        new TestCaseData("", new IAPPrice { ServerProductId = 2 }).Returns("$5"),
        new TestCaseData("", new ResourcePrice(CurrencyType.Gold, 50)).Returns("50[Symbol_Gold]"),
        new TestCaseData("m_locKey='GoldOfferWindow_Accept'", new ResourcePrice(CurrencyType.Gold, 50)).Returns("To the store")
            .SetName("A key's text wraps the price"),
    ];

    [TestCaseSource(nameof(s_prices))]
    public string Shows(string attributes, PriceBase? price)
    {
        PlayerStart.Begin();
        PriceWidget widget = Make(attributes);
        widget.SetContent(price);
        return widget.Label!.text;
    }

    /// <summary>
    /// The rouble sign gives way to a symbol whose name is built from m_rubleType, so 'Red' turns
    /// "99 ₽" into "99 [Symbol_RedRuble]" with the space kept.
    /// </summary>
    [Test]
    public void ARoublePriceGetsThePictureOfItsTemplate()
    {
        PriceWidget widget = Make("m_rubleType='Red'");
        widget.SetPriceString("99 ₽");
        Assert.That(widget.Label!.text, Is.EqualTo("99 [Symbol_RedRuble]"));
    }

    /// <summary>
    /// Both tags get the same gold price, and only the second has hit='true'. A click on the button
    /// must therefore reach its action through the first tag and open no tooltip.
    /// </summary>
    [Test]
    public void OnlyAPriceThatTakesThePointerExplainsItsCurrency()
    {
        PlayerStart.Begin();
        bool isPressed = false;
        Show("<button name='buy' w='300'><price-tag name='inside'/></button><price-tag name='alone' hit='true' cy='-200'/>");
        The<UIButton2>("buy").OnAction = () => isPressed = true;
        foreach (string name in (string[])["inside", "alone"])
            The<PriceWidget>(name).SetContent(new ResourcePrice(CurrencyType.Gold, 5));
        Frames(2);

        Play("click buy");
        Assert.That((isPressed, UI.WindowIsActive<CurrencyTooltipWindow>()), Is.EqualTo((true, false)));
        Play("click alone");
        Assert.That(UI.WindowIsActive<CurrencyTooltipWindow>());
    }

    /// <summary>A red price can't be read on the button for real money.</summary>
    [Test]
    public void OnlyAPriceInRealMoneyKeepsItsButtonsColour()
    {
        PlayerStart.Begin();
        Show("<button-premium name='buy' w='300'><price-tag name='inside'/></button-premium>");
        // Sets the price on the one tag and reads the plate of the button around it. As the tag is
        // reused, the second call also proves that the button gets its premium plate back after a
        // gold price.
        string PlateFor(PriceBase price)
        {
            The<PriceWidget>("inside").SetContent(price);
            return The<UIButton2>("buy").buttonSprite!.spriteName;
        }

        string plain = PlateFor(new ResourcePrice(CurrencyType.Gold, 5)), premium = PlateFor(new IAPPrice { ServerProductId = 2 });
        Assert.That((plain, premium), Is.EqualTo(("button", "button-premium")));
    }

    [Test]
    public void APriceThatCanBePaidAgainHasItsOwnColour([Values] bool isButtonFirst)
    {
        PlayerStart.Begin();
        Show("<button name='buy' w='300'><price name='inside' is='PriceLabel' color='gold'/></button>");
        PriceLabel price = The<PriceLabel>("inside");
        Color own = price.color;
        // The alternation passes through both changes twice, so a colour that is lost on the first
        // refusal shows up in the next round.
        foreach (bool canPay in (bool[])[true, false, true, false, true])
        {
            if (isButtonFirst)
                The<UIButton2>("buy").isEnabled = canPay;
            price.Show("5", canPay);
            The<UIButton2>("buy").isEnabled = canPay;
            Assert.That(price.color == own, Is.EqualTo(canPay));
        }
    }

    /// <summary>Also a price that was hidden while the player paid for something else.</summary>
    [Test]
    public void APriceFollowsThePurse([Values] bool isHidden)
    {
        PlayerStart.Begin();
        Inventory purse = PlayerData.Current.Inventory;
        purse.Add(new ItemPack(CurrencyStorage.GetResourceId(CurrencyType.Gold), 5));
        PriceWidget widget = Make("");
        widget.SetContent(new ResourcePrice(CurrencyType.Gold, 5));
        Color own = widget.Label!.color;

        // When hidden, the widget misses the loss of gold and must catch up on activation.
        // Otherwise it has to react while it is shown.
        widget.obj.SetActive(!isHidden);
        purse.RemoveAll(CurrencyType.Gold);
        widget.obj.SetActive(true);
        Assert.That(widget.Label.color, Is.Not.EqualTo(own));
    }

    [Test]
    public void OnAButtonThatIsOffAPriceOutOfReachLooksTheSameWhenItIsShownAgain()
    {
        PlayerStart.Begin();
        Show("<button name='buy' w='300'><price name='inside' is='PriceLabel' color='gold'/></button>");
        PriceLabel price = The<PriceLabel>("inside");
        UIButton2 buy = The<UIButton2>("buy");
        price.Show("5", canPay: false);
        Color lacking = price.color;
        buy.isEnabled = false;
        Color off = price.color;
        Assert.That(off, Is.Not.EqualTo(lacking));

        // A new price on a disabled button must keep the disabled look, yet the lack of money has
        // to be remembered for when the button is enabled again.
        price.Show("6", canPay: false);
        Assert.That(price.color, Is.EqualTo(off));
        buy.isEnabled = true;
        Assert.That(price.color, Is.EqualTo(lacking));
    }

    /// <summary>
    /// The attributes go into the tag as they are, so they must be valid markup. An empty string
    /// gives a plain tag.
    /// </summary>
    private static PriceWidget Make(string attributes)
    {
        Show($"<price-tag name='price' {attributes}/>");
        return The<PriceWidget>("price");
    }
}
