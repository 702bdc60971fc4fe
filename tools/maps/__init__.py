"""The map compiler: a chapter's file in content/maps becomes its map texts, its routes for the driver and a sheet."""
