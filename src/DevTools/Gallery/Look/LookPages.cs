/*
 * Gives three layouts their entries in the gallery; the classes hold no code, as each page is only
 * what its layout shows.
 */
namespace Tarnel;

[Page("Look", "Visual language", "The shared looks that every layout is arranged from.",
    Frame = PageFrame.Screen)]
public sealed class VisualLanguagePage : GamePage;

[Page("Look", "Icons", "Signs, entries of menus, and thumbnails put together from their layers.",
    Frame = PageFrame.Screen)]
public sealed class IconsPage : GamePage;

[Page("Look", "People", "The logo and the people of Emberlane in their valley.",
    Frame = PageFrame.Screen)]
public sealed class PeoplePage : GamePage;
