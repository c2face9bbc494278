/*
 * Defines the value that names a form event when animations and particles are played, sampled or
 * stopped. Being a record struct, it is equal by type and name together, so an event made from a
 * string matches the predefined one of the same name. UIWindowAnimation looks its entries up by
 * SerializedName alone, while UIWindowParticles compares whole events for Show and Hide.
 */
namespace Game.UI;

public partial class Form
{
    /// <summary>The name of an <c>anim</c> in a template, as code asks for it.</summary>
    public readonly record struct Event(Event.Type m_type, string SerializedName)
    {
        /// <summary>
        /// The only one here whose type isn't Custom. Animations and particles on active objects
        /// log an error for it.
        /// </summary>
        public static readonly Event Invalid = new(Type.Invalid, "");
        /// <summary>
        /// These strings are matched exactly against the entry names of templates, so changing one
        /// here cuts it off from them.
        /// </summary>
        public static readonly Event Show = new("window.show");
        public static readonly Event Hide = new("window.hide");
        public static readonly Event Return = new("window.return");
        public static readonly Event Test1 = new("window.test1");
        public static readonly Event Test2 = new("window.test2");
        public static readonly Event Test3 = new("window.test3");
        public static readonly Event Custom1 = new("window.custom1");
        public static readonly Event Custom2 = new("window.custom2");
        public static readonly Event Custom3 = new("window.custom3");
        public static readonly Event Custom4 = new("window.custom4");
        public static readonly Event Custom5 = new("window.custom5");
        public static readonly Event Custom6 = new("window.custom6");
        public static readonly Event Custom7 = new("window.custom7");
        public static readonly Event Custom8 = new("window.custom8");
        public static readonly Event Custom9 = new("window.custom9");
        public static readonly Event Custom10 = new("window.custom10");
        public static readonly Event Custom11 = new("window.custom11");
        public static readonly Event Custom12 = new("window.custom12");
        public static readonly Event Custom13 = new("window.custom13");
        public static readonly Event Custom14 = new("window.custom14");
        public static readonly Event Custom15 = new("window.custom15");
        public static readonly Event Custom16 = new("window.custom16");
        public static readonly Event Custom17 = new("window.custom17");
        public static readonly Event Custom18 = new("window.custom18");
        public static readonly Event Custom19 = new("window.custom19");
        public static readonly Event Custom20 = new("window.custom20");

        public Event(string name) : this(Type.Custom, name) { }

        /// <summary>
        /// All predefined events are <see cref="Custom"/> ones, also <see cref="Event.Show"/> and <see cref="Event.Hide"/>.
        /// </summary>
        public enum Type { Show = 0, Hide = 1, Custom = 2, Invalid = 3 }

        /// <summary>
        /// The name isn't checked: one that no animation knows gives an event that plays for 0
        /// seconds.
        /// </summary>
        public static Event Get(string name) => new(name);

        /// <summary>Lets a template name an event in an attribute.</summary>
        public static Event Parse(string name) => new(name);

        public override string ToString()
        {
            // Show prints as "CustomEvent (window.show) ", with the space at the end, and Invalid
            // as "InvalidEvent".
            if (m_type == Type.Custom)
                return $"CustomEvent ({SerializedName}) ";
            if (Enum.IsDefined(m_type))
                return $"{m_type}Event";

            // Reached only by a number cast to Type that none of its members has, such as 7.
            KzLog.Error($"Unknown event type: {m_type}");
            return "";
        }
    }
}
