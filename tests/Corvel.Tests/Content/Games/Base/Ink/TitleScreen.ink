// The title screen's sections. Each only notes its name and its arguments.
== TitleScreen
= _onTitleScreenShow
~ note("_onTitleScreenShow")
->->
= _onTitleScreenCommand(title)
~ note("_onTitleScreenCommand {title}")
->->
= _onBackToTitleScreenFromPauseMenu
~ note("_onBackToTitleScreenFromPauseMenu")
->->
= _onBackToTitleScreenAfterCompleted
~ note("_onBackToTitleScreenAfterCompleted")
->->
